#pragma once
#include "runtime/sound.h"

// All music. A row: the track's number in the music room and in the player's file (0: none), its name, and the seconds
// from which and to which it is repeated after its first pass; without them, all of it is. The file of MainMenu is
// music/MainMenu.mp3. A saved level knows its music by the place in this list, so new tracks come last.
#define TRACKS(T) \
  T(1, MainMenu) \
  T(2, Choosing) \
  T(3, Day) \
  T(4, HalloweenMap) \
  T(5, Halloween) \
  T(6, Minigame1) \
  T(7, Minigame2) \
  T(7, Minigame2_, once) \
  T(7, Minigame2_all) \
  T(8, Frankenstein) \
  T(9, DreamlandMap) \
  T(10, Dreamland) \
  T(11, DeepCellar) \
  T(12, Repentant) \
  T(13, Sacrificial) \
  T(14, BeDone) \
  T(15, Gensokyo) \
  T(16, TrapofAppointment) \
  T(17, Interlude) \
  T(18, DavirovavurMap) \
  T(19, Davirovavur, 42.009, 168.502) \
  T(20, Rodezuzureze) \
  T(21, Vezidevad) \
  T(22, Suspension) \
  T(23, GardenoftheSun) \
  T(24, Dozudor, 16.82) \
  T(25, Zuraz) \
  T(26, RumourCrusher) \
  T(27, DavirovavurFinal) \
  T(28, DavirovavurBoss) \
  T(29, DavirovavurOver) \
  T(30, Mausoleum) \
  T(31, MausoleumMap) \
  T(32, MausoleumChess) \
  T(33, RumourCrusherMausoleum) \
  T(34, LogicAndTrick) \
  T(35, DaiSuspension2) \
  T(36, RumourCrusherMausoleum2, 1.768, 73.073) \
  T(37, Objection, 1.034, 54.354) \
  T(38, PreludeOfPursuit, 2.069, 62.062) \
  T(39, Pursuit, 2.069, 89.59) \
  T(40, IncredibleStory) \
  T(41, MausoleumFinal, 12.312, 182.149) \
  T(42, MausoleumBoss) \
  T(43, HalloweenExtra) \
  T(44, AttheSpeedofLight) \
  T(45, ScourgeoftheUniverse) \
  T(46, RovezezidadeZoveduz1) \
  T(47, RovezezidadeZoveduz2) \
  T(48, MausoleumExtra) \
  T(49, Alien) \
  T(50, DreamlandNight) \
  T(51, EnsembleofFools) \
  T(52, OnslaughtofBeasts) \
  T(53, ReignofLords) \
  T(54, CurseoftheDungeon) \
  T(55, Futo) \
  T(56, Seirensen, 98.9, 185.7) \
  T(57, Machinery) \
  T(58, UFORomance) \
  T(59, Nightmare) \
  T(60, Dreamland2) \
  T(61, Dreamland3) \
  T(62, Mausoleum2, 12, 59) \
  T(63, Mausoleum3, 9, 73) \
  T(64, Mausoleum4, 5, 63) \
  T(65, Davirovavur2, 42.009, 168.502) \
  T(66, Davirovavur3, 141, 276) \
  T(67, Davirovavur4) \
  T(68, EternityHouse) \
  T(69, EternityHouseMap) \
  T(70, EternityHouseFinal) \
  T(71, Halloween2) \
  T(72, Halloween3) \
  T(73, Halloween4) \
  T(74, Seirensen2) \
  T(75, Seirensen3) \
  T(76, Seirensen4) \
  T(77, VododirorFinal) \
  T(78, Keai) \
  T(79, Idoratrize) \
  T(80, Huanxiangxiang, 14.28, 179.149) \
  T(81, Vododiror2) \
  T(82, Vododiror3) \
  T(83, Wuding2) \
  T(84, Wuding3) \
  T(85, Wuding4) \
  T(86, Boss) \
  T(87, Minigame3) \
  T(88, Minigame4, 10, 99) \
  T(89, Fengshenlu, 13, 340) \
  T(90, Fengshenlu2) \
  T(91, FengshenluFinal) \
  T(92, Vododiror4) \
  T(93, Aelice) \
  T(94, Vododiror5) \
  T(95, Choosing2) \
  T(96, Choosing3) \
  T(97, High_wind) \
  T(98, Vododiror, 6, 270) \
  T(99, Dungeon) \
  T(100, Vododiror1) \
  T(101, UFO, 179, 357) \
  T(102, SeirensenNight) \
  T(103, MinigameBounce, 13, 264) \
  T(104, VododirorMap) \
  T(105, Sanctuary) \
  T(106, Minigame5) \
  T(107, SeirensenMap) \
  T(108, VododirorExtra, 151, 282) \
  T(109, Beach) \
  T(110, VododirorBoss) \
  T(111, YoukaiMountain2, 14, 134) \
  T(112, YoukaiMountain3, 2.09, 112.1) \
  T(113, YoukaiMountain4, 8.22, 83.05) \
  T(114, YoukaiMountainNight2) \
  T(115, YoukaiMountainNight3) \
  T(116, YoukaiMountainNight4, 11.2, 117) \
  T(117, YoukaiMountainMap) \
  T(118, Library) \
  T(119, Koishi) \
  T(120, PirateChoosing, 10, 20.12) \
  T(121, Piratesea) \
  T(122, PirateA, 21, 71) \
  T(123, PirateB, 22.5, 63.5) \
  T(124, PirateFinal, 13, 61.5) \
  T(125, PirateSeaNight) \
  T(126, MausoleumChoose, 6, 25) \
  T(127, MausoleumDay) \
  T(0, RovezezidadeZoveduz3)

// The stream of MainMenu is global::mscMainMenu.
namespace track_place {
#define PLACE(number, name, ...) name,
enum { TRACKS(PLACE) };
#undef PLACE
}  // namespace track_place
namespace global {
#define HANDLE(number, name, ...) inline constexpr Stream msc##name = first_stream + track_place::name;
TRACKS(HANDLE)
#undef HANDLE
}  // namespace global

void tracks_open();                        // once, before any other stream
Stream track_find(std::string_view name);  // "MainMenu"; 0: there is none
int number_of_track(Stream track);         // -4: it has none
Stream track_of_number(int number);        // 0: there is none
