/*
 * Holds the tables by which TutorialRecord reads the elements of a tutorial. It looks up an event
 * or command by name, refuses a name that has no entry, and reads the required fields and those
 * whose attribute is present, in the order listed here. The small arrays at the top are pieces
 * shared by several entries. Static initializers run from top to bottom, so these pieces must stay
 * above the two tables, which would otherwise be built from nulls. TutorialDefinition checks
 * commands against NeedTime, so a name there has to match its key in Commands.
 */
using Backend.Definitions.Collection;
using Backend.Definitions.Idle;
using Backend.Definitions.Market;
using static Backend.Definitions.Tutorials.TutorialField;

namespace Backend.Definitions.Tutorials;

/// <summary>The events and commands that the client knows, with their keys. It cannot load a tutorial with any other.</summary>
internal static class TutorialVocabulary
{
    /// <summary>
    /// Optional wherever it is listed plainly. Required returns a copy, so Stage.Required in one
    /// event leaves this shared field as it is.
    /// </summary>
    private static readonly TutorialField Stage = Symbol<StageDefinition>("stage");
    private static readonly TutorialField[] Targeted = [Words("targets").Required, Flag("immediate")];
    private static readonly TutorialField[] Highlighting = [Words("ui_highlights"), Flag("execute_immediate"), Flag("mask")];
    /// <summary>
    /// The required "ui_triggers" makes TutorialRecord.HasMaskWithHole true unless mask="false" is
    /// written. The last state of a tutorial therefore refuses a command built from this piece
    /// without that attribute.
    /// </summary>
    private static readonly TutorialField[] Triggered = [Words("ui_triggers").Required, Flag("disable_trigger_scrolling")];
    /// <summary>
    /// A position is two numbers with a space between: "0.5 0.25" is read as 0.5 and 0.25, while
    /// "0.5 1.2" is refused because a share ends at 1.
    /// </summary>
    private static readonly TutorialField[] Bubble = [Speaker("header"), Line("body"), Position("position")];
    private static readonly TutorialField[] PlotPoint = [Word("bundle").Required, Word("asset").Required];

    /// <summary>The commands that end only as scaled time passes.</summary>
    public static string[] NeedTime { get; } =
        ["sleep", "mask_generator", "play_plotpoint", "wait_for_bossfight", "prepare_ratings_prompt"];

    /// <summary>
    /// The attributes stand on the state or skip element itself, beside "event". Goal fields look
    /// up the attribute "stage" on their own, so a "goal_claimed" that names a goal needs its stage
    /// too, although Stage is optional here. With stage "x", the goal "2.4" is sent as
    /// "idle_goal.x.2.4".
    /// </summary>
    public static Dictionary<string, TutorialField[]> Events { get; } = new()
    {
        ["game_started"] = [],
        ["command_queue_emptied"] = [],
        ["ui_panel_state_change"] = [Word("ui_panel_target").Required, Flag("is_open").Required],
        ["good_buy_shown"] = [Word("ui_panel_target").Required, OneOf("tab", "agents", "generators"), Stage],
        ["stage_began"] = [Stage],
        ["generator_purchased"] = [Stage, Symbol<GeneratorDefinition>("symbol")],
        ["generator_automated"] = [Stage, Symbol<GeneratorDefinition>("symbol")],
        ["unit_target_hit"] = [Stage, Symbol<GeneratorDefinition>("generator"), Integer("unit_target_index")],
        ["goal_claimed"] = [Stage, Goal("goal_claimed"), Goal("new_goal"), Flag("can_claim_next")],
        ["ready_to_ascend"] = [Stage],
        ["bossfight_complete"] = [Stage.Required],
        ["event_entered"] = [Symbol<OperationDefinition>("content")],
    };

    /// <summary>
    /// The key is the name of the command's element. The same attribute can be read in two ways:
    /// "header" is a speaker in a tooltip, but a line of text in "goal_tooltip". That command also
    /// needs a "stage" attribute, which Goal reads but which is not sent. A bare "pause" counts as
    /// stopping time, since only pause="false" lets it run.
    /// </summary>
    public static Dictionary<string, TutorialField[]> Commands { get; } = new()
    {
        ["show"] = [.. Targeted, Flag("alpha_only")],
        ["hide"] = [.. Targeted, Flag("alpha_only")],
        ["enable"] = Targeted,
        ["disable"] = Targeted,

        ["highlight"] = [.. Highlighting, .. Triggered],
        ["modal"] = [.. Highlighting, .. Bubble, Line("button")],
        ["tooltip"] =
            [.. Highlighting, .. Triggered, .. Bubble, Flag("skip_if_trigger_not_interactable"), Flag("show_before_target")],
        ["mask_until_next"] = [],
        ["mask_generator"] = [Word("target").Required, Seconds("duration")],
        ["auto_highlight"] = [Integer("stage_index")],
        ["dialogue"] = [Word("actor_spine"), Speaker("speaker"), Flag("anchor_left"), Line("text").Required, Flag("hologram")],
        ["goal_tooltip"] = [Goal("goal").Required, Line("header").Required],

        ["noop"] = [],
        ["pause"] = [Flag("pause")],
        ["sleep"] = [Seconds("seconds")],
        ["wait_for_panel"] = [Word("panel").Required, OneOf("operation", "Entered", "Exited", "BeforeEntered", "BeforeExited")],
        ["wait_for_idle_panel"] = [],
        ["wait_for_load_complete"] = [],
        ["do_auto_restores"] = [],
        ["do_enter_commands"] = [],
        ["reset_tutorial"] = [],

        ["scroll_to_room"] = [Integer("room_index")],
        ["override_hud_reveal"] =
        [
            OneOf("target", "agents", "generators", "shop", "missions", "adwatch", "tapjoy").Required,
            Flag("permanent"), Integer("stage_index"),
        ],
        ["force_first_agent"] = [Symbol<AgentDefinition>("agent").Required],
        ["next_shop_focus"] = [OneOf("store_key", StoreDefinition.Keys).Required, Listing("listing")],
        ["override_store"] = [OneOf("key", StoreDefinition.Keys).Required, Store("store")],
        ["preload_panel"] = [Word("panel").Required],
        ["preload_bundles"] = [Words("bundles")],
        ["preload_plotpoint"] = PlotPoint,
        ["play_plotpoint"] = PlotPoint,
        ["wait_for_bossfight"] = [Integer("wave"), Flag("skip_if_over")],
        ["set_bossfight_paused"] = [Flag("paused")],

        ["open_url"] = [Word("url").Required],
        ["send_analytics_event"] = [Word("custom_data")],
        ["fire_attribution_event"] = [Word("event_name").Required],
        ["prepare_ratings_prompt"] = [Flag("skip_if_rated")],
        ["ratings_prompt"] = [],
    };
}
