using Game.Online.Platform.Mail;

namespace Game.DevConsole;

// The platform's services: presence, mail, purchases, groups and stats.
public sealed partial class PlatformConsoleCommands
{
    [VexorConsoleCommand("HEARTBEAT", "Get heartbeat of a user", "HEARTBEAT <qzid>")]
    public string GetHeartbeat(string[] args) => args is [{ AsId: { } player }]
        ? Ask(Platform.Session.GetHeartbeat(player), session => session.ToString(), Querying)
        : "Requires qzid";

    [VexorConsoleCommand("MAIL_GET", "Get mailbox messages", "MAIL_GET <category>")]
    public string GetMail(string[] args) => args is not [var category, ..] ? Console.Help("MAIL_GET") : Ask(
        Platform.Mail.GetMail(category, startId: 0, limit: 100),
        listing => string.Concat((listing.result ?? []).Select(mail =>
            $"[{mail.id}]\nFROM: {mail.senderGamerTag}\n{mail.subject}\n"
            + $"({mail.attachments.Count} attachments)\n{mail.body}\n\n"))
            + "DONE",
        Querying);

    [VexorConsoleCommand("MAIL_UPDATE", "Update a mail", "MAIL_UODATE <id> <state> <acceptAttachments>")]
    public string UpdateMail(string[] args)
    {
        if (args is not [{ AsId: { } id }, var word, ..] || !Enum.TryParse<MailState>(word, out var state)
            || !Enum.IsDefined(state))
            return "Requires mailId and state";

        var update = new MailUpdateRequest().Add(id, state, acceptAttachments: args.Length > 2, expires: "");
        return Ask(Platform.Mail.Update(update), AsJson, "Updating...");
    }

    [VexorConsoleCommand("IAP_BUY", "Invokes the real money transaction flow to purchase the given item_symbol.",
        "IAP_BUY <listing> <sku>")]
    public string IAPBuy(string[] args)
    {
        if (args is not [var listing, var sku])
            return "Requires: <listing> <sku>";
        if (Platform.PaymentDelegate is not { } payments)
            return "Purchase Failed: there is no store";

        return Ask(
            payments.StartPurchase(listing, sku), transaction => $"Purchase Complete: {transaction.txid}",
            placeholder: "Purchasing item: " + listing, failure: "Purchase Failed: ");
    }

    [VexorConsoleCommand("IAP_PENDING", "Displays pending transactions", "IAP_PENDING")]
    public string IAPPending(string[] args) => Runtime.Preferences.GetString("pending_purchases");

    [VexorConsoleCommand("IAP_UNFULFILLED", "Display unfulfilled purchases", "IAP_UNFULFILLED")]
    public string IAPUnfulfilled(string[] args) => Runtime.Preferences.GetString("unfulfilled_transactions");

    [VexorConsoleCommand("GROUP_USER", "Query a user for group info", "GROUP_USER <qzid>")]
    public string GetGroupUser(string[] args) => args switch
    {
        [] => Ask(Platform.Groups.GetUser(Platform.User.id), AsJson, Querying),
        [{ AsId: { } player }, ..] => Ask(Platform.Groups.GetUser(player), AsJson, Querying),
        _ => Console.Help("GROUP_USER"),
    };

    [VexorConsoleCommand("GROUP_LEAVE", "Leave the current group", "GROUP_LEAVE")]
    public string GroupLeave(string[] args) => Ask(
        Platform.Groups.GetUser(Platform.User.id)
            .FlatMap(user => Platform.Groups.LeaveGroup(user.member.guild.FirstOrDefault()?.id ?? 0)),
        _ => "",
        Querying);

    [VexorConsoleCommand("SET_ALIAS", "Set your alias", "SET_ALIAS <name>")]
    public string SetAlias(string[] args) =>
        args is [var alias, ..] ? Ask(Platform.Tag.UpdateAlias(alias), AsJson, Querying) : "Expected <alias>";

    [VexorConsoleCommand("GET_STATS", "Get stats for some user", "GET_STATS <domain> <access> <type> <id>")]
    public string GetStats(string[] args) => args is [var domain, var access, var type, { AsId: { } id }]
        ? Ask(
            Platform.Stats.GetStats(domain, access, type, id),
            stats => string.Concat(stats.Select(stat => $"{stat.Key} = {stat.Value}\n")) + "Done",
            Querying)
        : "Requires: <DOMAIN> <ACCESS> <TYPE> <ID>";

    [VexorConsoleCommand("SET_STAT", "Sets client stat for self", "SET_STAT <access> <key> <value>")]
    public string SetStat(string[] args) => args is [var access, var key, var value]
        ? Ask(Platform.Stats.SetStats(access, new Dictionary<string, string> { [key] = value }), _ => "Done", Querying)
        : "Requires: <ACCESS> <KEY> <VALUE>";

    [VexorConsoleCommand("QA_TEST_PUBLISH", "Test a QA publish", "QA_TEST_PUBLISH")]
    public string QATestPublish(string[] args) => Ask(Platform.QA.Publish("Hello World", ["foo", "bar"]), AsJson, Querying);
}
