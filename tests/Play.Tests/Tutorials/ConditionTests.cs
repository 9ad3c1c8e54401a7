using Backend;
using Game.Online.GameServer.Tutorial;
using Game.Serialization;

namespace Play.Tests.Tutorials;

/// <summary>What the start-up finds to have happened already, for a player in the second building.</summary>
public sealed class ConditionTests : PlayedGame
{
    private const string Here = "stage=idle_stage.bakehouse";
    private const string Past = "stage=idle_stage.harbour_kiosk";

    private static readonly (string Condition, bool Enters, bool Skips)[] Cases =
    [
        ($"stage_began {Here}", true, true),
        ($"stage_began {Past}", false, true),
        ("stage_began stage=idle_stage.clock_row", false, false),
        ($"bossfight_complete {Past}", true, true),
        ($"bossfight_complete {Here}", false, false),
        ($"generator_purchased {Here} symbol=idle_generator.glow_oven", true, true),
        ($"generator_automated {Here}", false, false),
        ($"goal_claimed {Here} goal_claimed=idle_goal.bakehouse.1.2", true, true),
        ($"goal_claimed {Here} goal_claimed=idle_goal.bakehouse.1.4", false, false),
        ($"goal_claimed {Here} new_goal=idle_goal.bakehouse.1.4", true, true),
        ($"goal_claimed {Here}", false, false),
        ($"unit_target_hit {Here} generator=idle_generator.glow_oven", false, false),
        ("ready_to_ascend", false, false),
        ($"ready_to_ascend {Past}", false, true),
        ("ui_panel_state_change ui_panel_target=TradePanel is_open=false", true, true),
        ("ui_panel_state_change ui_panel_target=IdlePanel is_open=false", false, false),
        ("ui_panel_state_change ui_panel_target=Nothing is_open=false", false, false),
        ("command_queue_emptied", false, false),
    ];

    [Fact]
    public void A_condition_is_polled_from_the_state_of_the_game()
    {
        Start(new HeadStart("bakehouse") { Goals = "1.4", IsAutomated = true });

        Assert.Equal(Cases, Cases.Select(each => Poll(each.Condition)));
    }

    private static (string, bool, bool) Poll(string written)
    {
        var record = $"event={written}".Split(' ').Select(pair => pair.Split('='))
            .ToDictionary(pair => pair[0], pair => pair[1] == "false" ? false : (object?)pair[1]);
        var condition = TutorialManager.Current.TryCreateCondition(record);
        JsonSerializable.Deserialize(condition, record);
        return (written, condition.PollSync(PollReason.Enter), condition.PollSync(PollReason.Skip));
    }
}
