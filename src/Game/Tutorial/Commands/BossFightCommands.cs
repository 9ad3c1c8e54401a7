using Game.Live;
using Game.Online.GameServer.Tutorial;
using Game.Serialization;

namespace Game.Tutorial;

/// <summary>
/// Waits until a boss fight is active and, if "wave" is given, has reached that wave, counted from 1. With "skip_if_over", it
/// and the rest of its list are dropped if there is no fight: they were held up until it had ended.
/// </summary>
[RegisterTutorialCommand("wait_for_bossfight")]
public sealed class WaitForBossFightCommand : TutorialCommand
{
    public const int NO_WAVE = -1;

    private int _wave = NO_WAVE;
    private bool _skipIfOver;

    private bool IsReached =>
        ServiceManager.Find<BossFight>() is { IsActive: true } fight
        && (_wave == NO_WAVE || fight.CurrentWaveIndex >= _wave - 1);

    public override void Serialize(IStreamSerializer s)
    {
        s.Serialize("wave", ref _wave);
        s.Serialize("skip_if_over", ref _skipIfOver);
    }

    public override void Execute(Action callback)
    {
        if (!_skipIfOver || ServiceManager.Exists<BossFight>())
        {
            After(Wait.Until(() => IsReached), callback, "wait_for_bossfight");
            return;
        }

        Manager.ClearQueuedCommands(Tutorial);
        callback();
    }
}

/// <summary>Holds the boss fight or lets it go on, as soon as there is one.</summary>
[RegisterTutorialCommand("set_bossfight_paused")]
public sealed class SetBossFightPausedCommand : TutorialCommand
{
    private bool _paused;

    public override void Serialize(IStreamSerializer s) => s.Serialize("paused", ref _paused);

    public override void Execute(Action callback) => After(Wait.Until(ServiceManager.Exists<BossFight>), () =>
    {
        ServiceManager.Resolve<BossFight>().Paused = _paused;
        callback();
    }, "set_bossfight_paused");

    public override void Resume() => ServiceManager.Find<BossFight>()?.Paused = false;
}
