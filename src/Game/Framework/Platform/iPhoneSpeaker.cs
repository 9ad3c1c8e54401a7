namespace Game.Framework;

/// <summary>Routes sound to a phone's loudspeaker instead of its earpiece.</summary>
public static class iPhoneSpeaker
{
    /// <summary>Does nothing on a desktop, which has no earpiece.</summary>
    public static void ForceToSpeaker()
    {
    }
}
