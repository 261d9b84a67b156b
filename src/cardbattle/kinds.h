#pragma once
#include "runtime/instance.h"

namespace kind {
extern const Kind ChessBattle;  // the battle by its rules alone: battle.h
extern const Kind Chess;        // what stands on the board: a Familiar or a Hero; pieces.h
extern const Kind Familiar, Hero, HeroPower;

// What shows a battle and takes the player's clicks
extern const Kind WeaponChess;  // the ChessBattle of the room: weapon_chess.h
extern const Kind ChessPlace;   // a cell of the board: place.cpp
extern const Kind ChessCard;    // of the player's hand: hand_card.h
extern const Kind ChessImage;   // copy of a piece, as far as the player has seen it change: images.h
extern const Kind FamiliarImage, HeroImage, HeroPowerImage;
extern const Kind ChessAnimator;  // one thing being shown, or waiting for its turn: animator.h
extern const Kind ChessHurtImage, ChessParticle, ChessAnimationBullet;  // effects.h
extern const Kind ChessCardPreview;  // what the opponent plays, held up for all to see: large_card.h
extern const Kind SpectreCompass;    // tells who begins: opening.cpp
}  // namespace kind
