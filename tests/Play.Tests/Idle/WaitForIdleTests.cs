using Game.IdleScreen;
using Game.Online.GameServer.Tutorial;

namespace Play.Tests.Idle;

public sealed class WaitForIdleTests : PlayedGame
{
    private readonly WaitForIdleService _service = new();
    private readonly List<string> _ran = [];

    public WaitForIdleTests()
    {
        Start();
        Host.Run(seconds: 5);
        Await<IdlePanel>().Close();
    }

    [Fact]
    public void Actions_run_in_order_once_the_idle_screen_is_free()
    {
        void Late() => _ran.Add("late");
        void Cancelled() => _ran.Add("cancelled");
        _service.Wait(5, Late, WaitForIdleAllow.None);
        _service.Wait(0, Late, WaitForIdleAllow.None);
        _service.Wait(0, Cancelled, WaitForIdleAllow.None);
        _service.Wait(1, () => throw new InvalidOperationException("broken"), WaitForIdleAllow.None);
        _service.Wait(1, () => Panels.AddLock(this), WaitForIdleAllow.None);
        _service.Cancel(Cancelled);
        Host.Run(seconds: 1);
        Assert.Empty(TakeErrors());

        OpenIdleScreen();
        Assert.Single(TakeErrors());
        Assert.Empty(_ran);

        Panels.RemoveLock(this);
        Host.Run(seconds: 1);
        Assert.Equal(["late"], _ran);
    }

    [Fact]
    public void A_tutorial_holds_back_whatever_does_not_allow_it()
    {
        TutorialManager.Current.StateMachineManager.ActiveStateMachine = new TutorialStateMachine();
        foreach (var allow in Enum.GetValues<WaitForIdleAllow>())
            _service.Wait(0, () => _ran.Add(allow.ToString()), allow);

        OpenIdleScreen();

        Assert.Equal(["Tutorial", "All"], _ran);
    }

    private void OpenIdleScreen()
    {
        Panels.GotoPanel<IdlePanel>();
        Host.Run(seconds: 1);
    }
}
