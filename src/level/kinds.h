#pragma once
#include "rows.h"

// The objects of a battlefield that are neither machine, monster nor projectile.
namespace kind {

// The controller of the level and what belongs to the room itself
extern const Kind Backstage;        // keeps the shared particles behind the interface
extern const Kind Deck;             // planks that make land of a water cell
extern const Kind EnemyController;  // parent of the wave controller: enemy_controller.h
extern const Kind LevelLoader;      // goes along into the next room and resumes the saved level there
extern const Kind LevelMain;        // the controller: level_main.h
extern const Kind LevelObject;      // whatever stands still with the level: level_object.h
extern const Kind PirateSea, SeirensenDeck, SeirensenDeckNight, SeirensenLeft, SeirensenRight;  // scenery
extern const Kind YoukaiMountainLeft, YoukaiMountainNightLeft, YoukaiMountainNightRight, YoukaiMountainRight;

// What stands on the field and in the frame
extern const Kind Camera;                        // the view follows it: camera.h
extern const Kind FlagMeter, SteeringFlagMeter;  // how far the waves are: hud/wave_meter.h
extern const Kind Cell;                          // a cell of the field: field/cell.h
extern const Kind TextBox;                       // advice and lessons: hud/text_box.h

// Light, weather, water, banners and screen effects
extern const Kind Blindness, DarkVeil, DuskVeil;  // veils over the view; the first two hide the numbers of the HUD
extern const Kind BloodRain, Rain;
extern const Kind StatueBolt;   // lightning that wakes a statue: effects/field_effects.h
extern const Kind ColorScreen;  // fades and flashes by colour: effects/screen_colours.h
extern const Kind ColorLayers;  // the same by numbered layer
extern const Kind DarkSmoke;    // effects/dark_smoke.h
extern const Kind ElectricArea, FacelessShard, GearParticle, HaloRing, MissEffect, Ornaments, Pow, StarEffect,
    Xiaoshenlin;  // only ElectricArea needs more than to be made: effects/field_effects.h
extern const BannerKind ExplodedDirt, FinalWaveImage, HugeWaveImage, LoseImage, ReadyImage, SpudowImage;
extern const Kind ForceWave, MindControlLine;                 // effects/field_effects.h
extern const BannerKind CastleTitle, TempleTitle, TombTitle;  // hold back the waves
extern const BannerKind NightFall;                            // brings the night
extern const Kind NightmareSpike;
extern const PoolKind Pool, Lake;  // field/water.h
extern const Kind Vortex, LavaColumn;
extern const Kind Shader, Shadow;  // show the layers of core/layers.h: atmosphere/lighting.h

}  // namespace kind
