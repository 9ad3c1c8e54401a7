using Backend;
using Game.Online.GameServer.Tutorial;

namespace Play.Tests.Tutorials;

/// <summary>A game in the middle of the climb that runs one tutorial, "test", written by the test itself.</summary>
public class ScriptedGame : TutoredGame
{
    protected const string Cog = "MainHUDPanel:SettingsButton";
    protected const string Collect = "IdleGenerators:CollectButton.0";
    protected const string BuyUnits = "IdleGenerators:BuyUnitsButton.0";

    protected static ITutorialStateMachine Script => Tutorials.StateMachineManager.StateMachines[0];

    /// <summary>A state that <see cref="Next"/> enters.</summary>
    protected static string State(string id, string commands = "") =>
        $"""<state id="{id}" event="event_entered">{commands}</state>""";

    protected string Define(string states) =>
        EditDefinitions("1_kiosk.xml", "<definitions>", $"""<definitions><tutorial id="test">{states}</tutorial>""");

    protected void StartWith(string states, HeadStart? start = null)
    {
        Define(states);
        StartTutored(start ?? new HeadStart("glasshouse", "odo level 1") { Goals = "1.1, 2.2", IsAutomated = true });
    }

    /// <summary>Starts, and enters a state with these commands that is not the last.</summary>
    protected void Execute(string commands)
    {
        StartWith(State("first", commands) + State("last"));
        Next();
    }

    protected void Next() => Fire(new() { ["event"] = "event_entered" });

    protected void SkipScript() => Fire(new() { ["event"] = "tutorial_skipped", ["symbol"] = "test" });

    private void Fire(Dictionary<string, string?> entries)
    {
        Tutorials.StateMachineManager.FireEvent(entries);
        Host.Run(1);
    }
}
