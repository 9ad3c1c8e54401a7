namespace Game.Audio;

/// <summary>What happened. An event carries one of these; an effect may answer several.</summary>
[Flags]
public enum FXEventType
{
    OnSpawn = 1 << 0,
    OnPurchase = 1 << 1,
    OnUpgrade = 1 << 2,
    OnCollect = 1 << 3,
    OnBonus = 1 << 4,
    OnAutomate = 1 << 5,
    OnUnlockAgent = 1 << 6,
    OnMissionBegin = 1 << 7,
    OnMissionComplete = 1 << 8,
    OnUnitPurchased = 1 << 9,
    OnTargetComplete = 1 << 10,
    OnStageBegin = 1 << 11,
    OnStageReadyToComplete = 1 << 12,
    OnStageComplete = 1 << 13,
    OnGlobalBonus = 1 << 14,
    OnItemUnlocked = 1 << 15,
    OnGoalComplete = 1 << 16,
    OnNarrativeBegin = 1 << 17,
    OnNarrativeComplete = 1 << 18,
    OnBossFightBegin = 1 << 19,
    OnBossFightComplete = 1 << 20,
    OnBossFightWaveBegin = 1 << 21,
    OnBossFightWaveComplete = 1 << 22,
    OnBossFightCharacterSpawn = 1 << 23,
    OnBossFightCharacterShoot = 1 << 24,
    OnBossFightCharacterDamaged = 1 << 25,
    OnBossFightCharacterMove = 1 << 26,
    OnBossFightCharacterDead = 1 << 27,
    OnBossFightShotRicochet = 1 << 28,
    OnBossFightCharacterDespawn = 1 << 29,
}
