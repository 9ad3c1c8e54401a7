namespace Game.Ui;

/// <summary>The seconds by which an animator follows another into one state.</summary>
[Authored]
public sealed class StateRelayDelay
{
    public string state = "";
    public float delay;
}
