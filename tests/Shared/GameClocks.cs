using Backend;
using Engine.Hosting;

namespace Tests.Shared;

/// <summary>Lets a headless game go by the clock that the program goes by, so that a test can set the computer's.</summary>
public static class GameClocks
{
    /// <summary>Adds a game clock of its own, as each start of the program has it, unless there is another.</summary>
    public static HeadlessOptions WithGameClock(this HeadlessOptions options)
    {
        var computer = options.Clock ?? new ManualClock();
        return options with { Clock = computer, GameClock = options.GameClock ?? new GameClock(computer) };
    }
}
