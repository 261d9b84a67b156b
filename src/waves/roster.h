#pragma once
#include <array>
#include <vector>

#include "level/enemy_controller.h"

// The monsters that waves are made of. Each has a switch of its own on the wave controller, which tables, menus and the
// stage call by these names: set EnemyController.GHOS 1.
// clang-format off
#define MONSTER_FLAGS(F) \
  F(1, REGU) F(2, LEAT) F(3, IRON) F(4, FLAG) F(5, SKEL) F(6, GHOS) F(7, GARG) F(8, MUMM) F(9, WERE) F(10, SPID) \
  F(11, CAVE) F(12, GHAS) F(13, MOTH) F(14, PARA) F(15, REVE) F(16, BERS) F(17, DULL) F(18, CHAR) F(19, ANUB) \
  F(20, WARR) F(21, MAGE) F(22, REFL) F(23, SPEL) F(24, WICK) F(25, SHIK) F(26, EMPE) F(27, LIFE) F(60, HEAD) \
  F(62, REDM) F(63, MUTA) F(64, IMPZ) F(65, SATE) F(66, HORS) F(67, DHEA) F(97, REDI) F(98, REDR) F(99, REDZ) \
  F(100, HOST) F(101, REDH) F(102, DISP) F(103, OBSI) F(104, SLIM) F(105, EXAN) F(106, ZOMH) F(107, NETH) \
  F(108, ARCH) F(109, LEAD) F(110, LIGH) F(111, SMAL) F(112, GOLD) F(113, NECR) F(114, NUKE) F(115, DESI) \
  F(116, RHEA) F(117, KING) F(118, SERV) F(119, SHIP) F(120, FLYH) F(121, MISS) F(122, MIKO) F(123, FUTO) \
  F(124, FLYP) F(125, HOSM) F(126, ANGR) F(127, WMAG) F(128, DHOR) F(129, BHEA) F(130, DPRO) F(131, FCHA) \
  F(132, TOZI) F(133, TBOL) F(134, HHEA) F(135, SLIM2) F(136, SLIM3) F(137, BALL) F(200, REVK) F(201, HTRC) \
  F(202, WGHO) F(203, NESE) F(204, GLEA) F(205, GHAR) F(206, CREP) F(207, WHBE) F(208, WHLE) F(209, WHIR) \
  F(210, WHFL) F(211, WHRF) F(212, WHSK) F(213, WHEA) F(214, WHON) F(215, WHFG) F(216, MINZ) F(217, STGH) \
  F(218, KOIS) F(219, SATO) F(220, REMA) F(222, GBER) F(223, GHFL) F(224, GCHA) F(225, CATA) F(226, EBSP) \
  F(227, GHWA) F(228, EXMG) F(230, NECE) F(231, ICEC) F(232, FIRC) F(233, WCRE) F(234, NUCR) F(236, HEMA) \
  F(237, GEMI) F(240, CABO) F(241, TRIP) F(242, PULS) F(243, BEAC) F(244, GATL) F(245, DROW) F(246, FISH) \
  F(247, SHDR) F(248, DROP) F(249, TIMP) F(250, OPRO) F(251, TNTZ) F(252, ENDM) F(253, SAIL) F(254, MITE) \
  F(255, SHUL) F(261, PIAT) F(262, PIEX) F(263, PIRZ) F(264, PMUT) F(266, PIRC) F(267, JOCK) F(268, EVIL) \
  F(271, BUGZ) F(274, SPEC) F(275, TORC) F(276, BARR) F(280, KNIF) F(281, TORZ) F(282, MIMP) F(284, FIRE) \
  F(285, kongfu_monk) F(286, kongfu_monk_armor1) F(287, kongfu_monk_armor2) F(290, spider_king) F(291, kongfu_gong) \
  F(292, kongfu_selfexplode) F(293, SOUL) F(294, RandomZ) F(296, GAMA) F(297, HACK) F(298, WHEE)
// clang-format on

namespace monster_flag {
enum Flag : int {  // the number is the monster's type
#define FLAG_NUMBER(type, name) name = type,
  MONSTER_FLAGS(FLAG_NUMBER)
#undef FLAG_NUMBER
};
}  // namespace monster_flag
using MonsterFlags = std::vector<monster_flag::Flag>;

inline constexpr int EnemyTypeCount = 298;  // types start from 1

// The part of the wave controller that knows who belongs to the level now.
class RosterController : public EnemyController {
 public:
  bool sends(int type) const override { return type >= 1 && type <= EnemyTypeCount && roster_[type]; }
  bool sends_any(const MonsterFlags& flags) const;
  void set_roster(const MonsterFlags& flags, bool sent);
  void clear_roster() { roster_ = {}; }
  void each_field(const FieldCallback& visit) override;

 private:
  std::array<bool, EnemyTypeCount + 1> roster_{};
};
