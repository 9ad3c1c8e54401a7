namespace Game.Audio;

/// <summary>The groups of the mixer whose levels the game looks after.</summary>
public sealed class MasterConfig : DataAsset
{
    [Authored] public MixerGroup[] mixerGroups = [];
}
