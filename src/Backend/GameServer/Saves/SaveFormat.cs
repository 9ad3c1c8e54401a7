using System.Text.Json;
using System.Text.Json.Nodes;

namespace Backend.GameServer.Saves;

/// <summary>
/// Brings the document of an older save into today's shape. A new property needs no step here; one that moves or changes
/// its meaning needs a new step at the end.
/// </summary>
internal static class SaveFormat
{
    private static readonly Action<JsonObject>[] Steps =
        [NameStagesAndGoals, MoveFeedsToFeatures, CountReruns, ForgetClocksThatWereSetBack, MoveLastBatchToPlayer];

    /// <summary>The stages that the indices of format 0 stood for.</summary>
    private static readonly string[] FirstStages =
    [
        "harbour_kiosk", "bakehouse", "clock_row", "glasshouse", "observatory", "great_lamp",
        "harbour_kiosk_again", "bakehouse_again", "clock_row_again", "glasshouse_again", "observatory_again", "great_lamp_again",
    ];

    public static int Current => Steps.Length;

    public static void Upgrade(JsonObject player, int format)
    {
        foreach (var step in Steps.Skip(format))
            step(player);
    }

    /// <summary>Format 0 stored a stage by its index, and of the claimed goals only how many there were in each slot.</summary>
    private static void NameStagesAndGoals(JsonObject player)
    {
        foreach (var operation in Objects(player, "Operations"))
        {
            var stage = FirstStages.ElementAtOrDefault(Integer(operation, "StageIndex")) ?? throw new JsonException();
            operation["Stage"] = $"idle_stage.{stage}";
            operation["ClaimedGoals"] = new JsonArray(
            [
                .. from goal in Objects(operation, "Goals")
                   from number in Enumerable.Range(1, Integer(goal, "Index"))
                   select JsonValue.Create($"idle_goal.{stage}.{Integer(goal, "Slot") + 1}.{number}"),
            ]);
        }
    }

    private static void MoveFeedsToFeatures(JsonObject player) => player["Features"] = new JsonObject
    {
        ["announcements"] = new JsonObject { ["Notices"] = player["Notices"]?.DeepClone() ?? new JsonObject() },
        ["calendars"] = new JsonObject { ["Progress"] = player["Calendars"]?.DeepClone() ?? new JsonObject() },
    };

    /// <summary>Format 2 stored only whether an operation was a rerun, and how many stages had begun as reruns.</summary>
    private static void CountReruns(JsonObject player)
    {
        const int StagesOfRerun = 6;
        var begun = player["Features"]?["sharing"]?["Reruns"]?.Deserialize<int>() ?? 0;
        foreach (var operation in Objects(player, "Operations").Where(each => each["IsRerun"]?.Deserialize<bool>() is true))
            operation["Reruns"] = Math.Max(1, (begun + StagesOfRerun - 1) / StagesOfRerun);
    }

    /// <summary>
    /// Format 3 followed a clock that was set back: the market had a time of its own, and each generator noted up to when it
    /// had been paid before.
    /// </summary>
    private static void ForgetClocksThatWereSetBack(JsonObject player)
    {
        var latest = Number(player["Clock"]?["Latest"]);
        foreach (var generator in Objects(player, "Operations").SelectMany(operation => Objects(operation, "Generators")))
        {
            // A later time than the player's own means that the clock had run ahead, and has been put right.
            var paidBefore = Number(generator["PaidBeforeSetBack"]) ?? 0;
            if (paidBefore > latest && latest >= Number(player["JoinedAt"]))
                paidBefore = 0;
            foreach (var key in (string[])["LastCollectedAt", "PaidUntil"])
            {
                if (Number(generator[key]) is { } time)
                    generator[key] = Math.Max(Math.Min(time, latest ?? time), paidBefore);
            }
        }

        if (Number(player["Features"]?["market"]?["SetBack"]) is not (> 0 and var setBack))
            return;

        var stalls = Values(player["Features"]!["market"]!["Stalls"]).ToList();
        Shift(stalls.SelectMany(stall => Values(stall["Sales"])), "OpenedAt", "ReadyAt");
        Shift(stalls.Select(stall => stall["Shelf"]).OfType<JsonObject>(), "RestocksAt");
        Shift(Values(player["Features"]!["trades"]?["Trades"]), "NextAt");

        void Shift(IEnumerable<JsonObject> owners, params string[] keys)
        {
            foreach (var (owner, key) in owners.SelectMany(owner => keys, (owner, key) => (owner, key)))
            {
                if (Number(owner[key]) is > 0 and var time)
                    owner[key] = time - setBack;
            }
        }
    }

    private static void MoveLastBatchToPlayer(JsonObject player) =>
        player["LastBatchAt"] = Objects(player, "Operations").Max(operation => Number(operation["SettledAt"])) ?? 0;

    private static IEnumerable<JsonObject> Values(JsonNode? dictionary) =>
        (dictionary as JsonObject ?? []).Select(member => member.Value).OfType<JsonObject>().ToList();

    private static double? Number(JsonNode? value) => value?.Deserialize<double>();

    private static IEnumerable<JsonObject> Objects(JsonObject owner, string key) =>
        (owner[key] as JsonArray ?? throw new JsonException()).OfType<JsonObject>();

    private static int Integer(JsonObject owner, string key) => (owner[key] ?? throw new JsonException()).Deserialize<int>();
}
