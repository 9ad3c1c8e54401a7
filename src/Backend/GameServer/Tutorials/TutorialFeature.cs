using Backend.Definitions.Tutorials;
using Backend.Http;

namespace Backend.GameServer.Tutorials;

/// <summary>
/// Tells the client which tutorials to run, and keeps their progress. Progress goes only with these two replies: a record of it
/// at the log-in would make the client fetch every completed tutorial.
/// </summary>
internal sealed class TutorialFeature : Feature
{
    public override void Map(GameRoutes routes)
    {
        routes.Post("tutorial/list", List);
        routes.Post("tutorial/set_state", SetState);
    }

    public override void ErasePersonalData(Turn turn) { }

    private static void List(GameCall call)
    {
        var progress = call.Turn.Player.State<TutorialProgress>();
        var open = call.Realm.Catalog.All<TutorialDefinition>().Where(tutorial => !progress.HasCompleted(tutorial)).ToList();
        SendDefinitions(call, open);
        foreach (var tutorial in open.Where(tutorial => progress.StateOf(tutorial) is not null))
            SendProgress(call, tutorial, progress.StateOf(tutorial));

        var forced = open.Where(tutorial => progress.ForcedStarts.Contains(tutorial.Key));
        call.Tell("tutorials", new
        {
            active_ids = open.Select(tutorial => tutorial.Id),
            events = forced.Select(tutorial => new { args = tutorial.States[0].Condition.AsEvent() }).ToList(),
        });
        progress.ForcedStarts.Clear();
    }

    private static void SetState(GameCall call)
    {
        var (symbol, state) = (call.Form.Text("symbol"), call.Form.Text("state"));
        var tutorial = call.Realm.Catalog.Named<TutorialDefinition>(symbol)
            ?? throw Refusal.Malformed($"There is no tutorial {Refusal.Quote(symbol)}.");
        if (state is not (TutorialProgress.Completed or TutorialProgress.Reset) && tutorial.IndexOf(state) < 0)
            throw Refusal.Malformed($"The tutorial {symbol} has no state {Refusal.Quote(state)}.");

        var progress = call.Turn.Player.State<TutorialProgress>();
        progress.Reach(tutorial, state);
        SendProgress(call, tutorial, progress.States.GetValueOrDefault(symbol));
    }

    /// <summary>Sends those that the client does not hold in their present version.</summary>
    private static void SendDefinitions(GameCall call, List<TutorialDefinition> tutorials)
    {
        var held = call.Form.All("ids[]").Select(id => Form.ParseId("ids[]", id)).Zip(call.Form.All("versions[]")).ToHashSet();
        var language = call.Turn.Language;
        var missing = tutorials.Where(tutorial => !held.Contains((tutorial.Id, tutorial.In(language).Version)));
        call.Update("resource_cache", new { id = 1, resources = missing.Select(tutorial => tutorial.In(language).Record) });
    }

    private static void SendProgress(GameCall call, TutorialDefinition tutorial, string? state) =>
        call.Update("tutorial_progress", new { id = tutorial.Id, archetype_id = tutorial.Id, state = state ?? "" });
}
