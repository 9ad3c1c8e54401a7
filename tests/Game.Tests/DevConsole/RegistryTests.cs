/*
 * Tests the console without a running game: loading commands, running scripts, the three finger
 * gesture and the error dot. The constructor joins a VexorConsole to a CommandTable through
 * events, so registered commands land in the table, Execute is answered from it, and whatever is
 * logged collects in _printed.
 */
using Game.DevConsole;
using Game.Framework;

namespace Game.Tests.DevConsole;

/// <summary>The registry, scripts and the gesture, without a game.</summary>
public sealed class RegistryTests : TestGame
{
    private readonly VexorConsole _console;
    private readonly CommandTable _table = new();
    private readonly List<string> _printed = [];

    public RegistryTests()
    {
        _console = Provide(new VexorConsole());
        _console.OnLog += _printed.Add;
        _console.OnExecute += _table.Execute;
        // Attached before any test calls LoadCommands, as commands registered earlier would not
        // reach the table.
        _console.OnCommandRegistered += (command, callback) => _table.Register(new(command.Names, "", "", callback));
    }

    [Fact]
    public void A_faulty_provider_or_command_is_reported_and_the_others_are_loaded()
    {
        // The order matters: the default commands take the name ECHO first, so the one in Faulty
        // is the duplicate that is refused, while its sound command still loads.
        _console.LoadCommands([typeof(DefaultConsoleCommands), typeof(WithoutConstructor), typeof(Faulty)]);
        Assert.Collection(TakeErrors(),
            error => Assert.EndsWith("empty constructor. type=[WithoutConstructor]", error),
            error => Assert.EndsWith("command=[ECHO]", error),
            error => Assert.EndsWith("type=[Faulty] method=[Mistyped]", error));
        Assert.Equal(("a b", "fine"), (_console.Execute("Echo", "a", "b"), _console.Execute("sound")));
    }

    /// <summary>
    /// Spaces, commas and dots all part words, which are joined again with single spaces, so empty
    /// words leave gaps. An argument number out of range becomes empty, whereas an unknown variable
    /// becomes its own name.
    /// </summary>
    [Theory]
    [InlineData("ECHO a,b\n# ECHO no\n\nECHO a  b", "a b|a  b")]
    [InlineData("ECHO {1}.{5} {-1} end", "second   end")]
    [InlineData(":x = 4\n::x = 5 = 6\nECHO {x} {y}\n:clear_variables\nECHO {x}", "5 y|x")]
    [InlineData("nonsense\r\nECHO {0} {1}\r\n", "Command NONSENSE not found.|first second")]
    public void A_script_substitutes_its_words(string script, string printed)
    {
        _console.LoadCommands([typeof(DefaultConsoleCommands)]);
        // A false from the first MoveNext means that the whole script ran without waiting for a
        // frame.
        Assert.False(new ScriptRunner().Run(script, ["first", "second"], isVerbose: false).MoveNext());
        Assert.Equal(printed, string.Join('|', _printed));
    }

    /// <param name="frames">For each frame, the number of fingers and where they all are.</param>
    [Theory]
    [InlineData("3@0 3@20", 0)]
    [InlineData("3@0 3@21 3@90 2@90 3@90 3@200", 1)]
    [InlineData("3@0 3@21 0@0 3@0 3@21", 2)]
    [InlineData("2@0 2@90 4@0 4@90", 0)]
    [InlineData("3@0 2@50 3@50 3@60", 0)]
    public void Only_three_fingers_that_move_together_toggle_and_only_once(string frames, int toggles)
    {
        // The gesture keeps state between frames. It fires once three fingers have moved more than
        // 20, and again only after all are lifted. If a finger is lost before that, the distance
        // is measured afresh: from 50 to 60 is too short.
        var gesture = new ThreeFingerDrag();
        Assert.Equal(toggles, frames.Split(' ').Select(frame => Array.ConvertAll(frame.Split('@'), int.Parse))
            .Count(frame => gesture.Update([.. Enumerable.Repeat(new Vector2(frame[1], 0), frame[0])])));
    }

    [Theory]
    [InlineData("production", 0)]
    [InlineData("dev", 1)]
    public void The_error_dot_shows_once_and_never_in_production(string env, int dots)
    {
        ConfigDatabase.SetSessionOverride("env", env);
        Spawn<ErrorDotTrigger>();
        for (var count = 0; count < 2; count++)
        {
            Engine.Log.Exception(new InvalidOperationException());
            Host.RunFrames(2);
        }
        TakeErrors();
        Assert.Equal(dots, Engine.Runtime.Scenes.FindAll<Engine.Drawing.Canvas>().Count());
    }

    /// <summary>
    /// Its only constructor needs an argument, so the console cannot create it.
    /// </summary>
    [VexorConsoleCommandProvider]
    private sealed class WithoutConstructor(int needed)
    {
        public int Needed => needed;
    }

    [VexorConsoleCommandProvider]
    private sealed class Faulty
    {
        [VexorConsoleCommand("sound", "", "")]
        private static string Sound(string[] args) => "fine";

        [VexorConsoleCommand("echo", "", "")]
        public string Again(string[] args) => "";

        /// <summary>
        /// Returns a number and takes no arguments, unlike the valid commands here, so it is
        /// reported.
        /// </summary>
        [VexorConsoleCommand("mistyped", "", "")]
        public int Mistyped() => 0;
    }
}
