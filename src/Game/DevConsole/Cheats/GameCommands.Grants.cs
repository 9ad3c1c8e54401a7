/*
 * Turns typed words into server requests that give the player items, levels, currency or members
 * of collection sets. Grant, Rewards and GrantIdleGenerator meet in RequestGrant, which, like
 * Upgrade and the grant of everything at once, begins with StandardGet and so makes a script wait
 * for the reply. Idle currency and the set cheats go through Send, which holds up no script. A
 * handler's answer therefore says only what was asked, and the callbacks report later how it
 * ended. The set commands name a set by its position in Sets, except force, which takes a symbol.
 */
using System.Globalization;
using Game.Account;
using Game.Collection;
using Game.Idle;
using Game.Online.GameServer;
using Game.Online.Resources;
using Game.Rewards;

namespace Game.DevConsole;

// Cheats that give the player things.
public sealed partial class GameCommands
{
    private static List<SetProgress> Sets => Character.GetFirst()!.collectionSets;

    public string Grant(string[] args) => RequestGrant(args, onSuccess: null);

    public string GiveIdleCurrency(double amount)
    {
        // The round-trip format and the invariant culture keep the exact value and a decimal
        // point, whatever the language of the device.
        Send(OperationCheat("give_idle_currency").Param("amount", amount.ToString("R", CultureInfo.InvariantCulture)));
        return "granting " + Util.ToIdleCurrencyString(amount);
    }

    /// <summary>
    /// Looks at the first character alone: "3" becomes "generator_3", while a word that starts with
    /// a letter, or an empty one, stays as it is.
    /// </summary>
    private static string ParseGeneratorSymbol(string word) => word is [>= '0' and <= '9', ..] ? "generator_" + word : word;

    /// <summary>
    /// Takes the place of StandardSuccess, so no success line is printed. A reply without a payload
    /// leaves the new object unfilled, and the rewards are shown only after the resource cache has
    /// completed.
    /// </summary>
    private static void ShowRewards(Response response)
    {
        var granted = new RewardEphemeral();
        response.payload?.DeserializeInto(granted);
        ResourceCache.Current.WaitForComplete(() => RewardFlow.Create().Show(granted.rewards, null));
    }

    private string Rewards(string[] args) => RequestGrant(args, ShowRewards);

    private string GiveIdleCurrency(string[] args) =>
        args is [var amount, ..] ? GiveIdleCurrency(amount.ToNumber()) : Help("IC");

    /// <summary>
    /// Words after the generator pass through unchanged: "3 5" becomes "idle_generator generator_3
    /// 5". Without a count RequestGrant settles on 1.
    /// </summary>
    private string GrantIdleGenerator(string[] args) => args is [var generator, .. var count]
        ? Grant(["idle_generator", ParseGeneratorSymbol(generator), .. count])
        : "must specify generator";

    private string RequestGrant(string[] args, CallbackDelegate? onSuccess)
    {
        if (args is not [var type, var symbol, .. var rest])
            return "must specify type and symbol to grant";

        // A missing quantity means 1, but a word that is no number means 0, and that 0 is sent.
        var quantity = rest is [var word, ..] ? word.AsInt ?? 0 : 1;
        StandardGet("grant", onSuccess).Param("type", type).Param("symbol", symbol).Param("quantity", quantity)
            .Param("content_id", Operation.id).Send();
        return $"Granting {quantity} {type} {symbol}...";
    }

    private string Upgrade(string[] args)
    {
        if (args is not [var type, var symbol, var word, ..])
            return "must specify type, symbol, and level to grant";

        var level = word.AsInt ?? 0;
        StandardGet("grant").Param("type", type).Param("level", level).Param("symbol", symbol).Send();
        return $"Granting {type} {symbol} at level {level} ...";
    }

    private string GrantAllAgentsCostumesAndGenerators(string[] args)
    {
        var isEnabledOnly = args is [var word, ..] && word.Equals("enabled", StringComparison.OrdinalIgnoreCase);
        var request = StandardGet("rampage").Param("content_id", Operation.id);
        // With nothing typed the parameter is left out and the choice is the server's. A word
        // other than "enabled" sends false.
        if (args is not [])
            request.Param("enabled_only", isEnabledOnly);
        request.Send();
        return $"granting all {(isEnabledOnly ? "enabled" : "")} agents, costumes, and generators...";
    }

    /// <summary>
    /// A missing or unreadable index means set 0 for details, which only prints. Since fill changes
    /// the account, it refuses such an index.
    /// </summary>
    private string CollectionCommand(string[] args) => args switch
    {
        [] or ["l" or "list", ..] => PrintSetList(),
        ["d" or "details", .. var index] => WithSet(index.FirstOrDefault()?.AsInt ?? 0, PrintCollectionDetails),
        ["fill"] => "index is required",
        ["fill", var index, ..] => index.AsInt is { } number ? WithSet(number, FillSet) : "cannot parse index from " + index,
        ["force"] => "symbol is required",
        ["force", var symbol, ..] => ForceSet(symbol),
        [var word, ..] => "Unknown command: " + word,
    };

    /// <summary>
    /// A negative index, one past the end and a set without an archetype all end in the same
    /// answer.
    /// </summary>
    private static string WithSet(int index, Func<SetArchetype, string> use) =>
        Sets.ElementAtOrDefault(index)?.Archetype is { } set ? use(set) : $"There is no set {index}. SET list shows them.";

    private string PrintSetList()
    {
        // The number is the position in Sets, which WithSet takes back. An entry without an
        // archetype prints blanks but keeps its number, so those after it don't shift.
        foreach (var (index, set) in Sets.Select(progress => progress.Archetype).Index())
            Print($"{index} - {set?.name} ({set?.OwnedMemberCount}/{set?.MemberCount})");
        return "";
    }

    private string PrintCollectionDetails(SetArchetype set)
    {
        // The lines are printed when the members have been fetched, which may be after this method
        // has returned its empty answer.
        set.FetchMemberArchetypes(() =>
        {
            Print($"{set.name} ({set.OwnedMemberCount}/{set.MemberCount}) [{set.description}]");
            for (var index = 0; index < set.MemberCount; index++)
            {
                var member = set.TryGetMemberArchetype(index);
                Print($"{member?.Name} ({member?.LowResSpine}) (owned={set.IsOwned(index)})");
            }
        });
        return "";
    }

    private string FillSet(SetArchetype set)
    {
        // Only the ids that the player lacks are sent. If there are none, no request is made.
        var missing = Array.FindAll(set.member_ids, id => !CollectionUtils.IsOwned(id));
        if (missing is [])
            return "set is already filled";

        Send(NetMsg.Get(CheatPath + "grant_multi").ArrayParam("ids", missing));
        return $"filling {missing.Length} missing members of {set.name}";
    }

    private string ForceSet(string symbol)
    {
        Send(NetMsg.Get(CheatPath + "force_collection_set").Param("symbol", symbol));
        return "forcing reveal of set " + symbol;
    }

    private sealed class RewardEphemeral : GrantedRewards;
}
