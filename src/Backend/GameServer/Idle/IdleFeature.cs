using Backend.GameServer.Replies;
using Backend.GameServer.Rules;

namespace Backend.GameServer.Idle;

/// <summary>The operations that a player runs, and the idle currency that waits to be claimed in them.</summary>
internal sealed class IdleFeature : Feature
{
    public override void Map(GameRoutes routes) => IdleRequests.Map(routes);

    public override void Describe(Turn turn, Replicas replicas)
    {
        var player = turn.Player;
        foreach (var operation in player.Operations)
        {
            var replica = replicas.Of(operation);

            // The goal slots get new ids with each stage, and when a stage is fitted to edited definitions.
            replica.Edition = $"{operation.Goals[0].Id}";
            replica.FieldsOfWhole = () => OperationRecords.Whole(turn, operation);

            // The client starts in the main operation, and gets another one when it goes there.
            replica.IsSentAtLogIn = false;
        }

        var gates = player.Main.Definition.Gates!;
        replicas.Character.Embed("main_content", replicas.Of(player.Main));
        replicas.Character.Set(new
        {
            events_required_stage_index = gates.LiveEvents,
            display_case_required_stage_index = gates.DisplayCase,
        });

        foreach (var (id, operationId, amount, seconds, _) in player.IdleGrants)
        {
            if (seconds is null)
                replicas.Add("idle_currency_grant", id).Set(new { content_id = operationId, amount });
            else
                replicas.Add("time_skip", id).Set(new { content_id = operationId, seconds, currency_amount = amount });
        }
    }

    public override void OnLogIn(Turn turn)
    {
        foreach (var operation in turn.Player.Operations)
        {
            operation.LastIncomeAt = turn.Now;
            turn.MeasureGoals(operation);
        }
    }

    public override void ErasePersonalData(Turn turn) { }
}
