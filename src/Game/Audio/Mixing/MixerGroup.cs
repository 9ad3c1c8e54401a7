namespace Game.Audio;

/// <summary>Stands for a group of the mixer, so that sounds can name theirs before the mixer is loaded.</summary>
public sealed class MixerGroup : DataAsset
{
    [Authored(Required = true)] public string targetGroupName = "";
    [Authored(Required = true)] public MixerVolumeParameter volumeControl = null!;
}
