namespace Game.Online.GameServer.Tutorial;

/// <summary>A command that has nothing to wait for.</summary>
public abstract class InstantCommand : TutorialCommand
{
    public sealed override void Execute(Action callback)
    {
        Perform();
        callback();
    }

    protected abstract void Perform();
}

/// <summary>Does nothing. Like any command that is not immediate, it delays the next one by two frames.</summary>
[RegisterTutorialCommand("noop")]
public sealed class NoopCommand : InstantCommand
{
    protected override void Perform()
    {
    }
}
