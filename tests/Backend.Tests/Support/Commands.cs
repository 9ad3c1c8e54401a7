/*
 * Builds the form text of game commands. Command turns a name and its fields into pairs by way of
 * Field, and the methods named after a command supply its fields. Each pair ends with an
 * ampersand, so commands can be joined by plain concatenation.
 */
namespace Backend.Tests.Support;

/// <summary>Commands as they stand in a form.</summary>
public static class Commands
{
    /// <summary>
    /// The name goes first, under cmd: forced_idle with an amount of 60 reads, before escaping,
    /// commands[][cmd]=forced_idle&amp;commands[][amount]=60&amp;.
    /// </summary>
    public static string Command(string name, params (string Name, object Value)[] fields) => string.Concat(
        fields.Prepend((Name: "cmd", Value: name)).Select(field => Field($"commands[][{field.Name}]", field.Value)));

    /// <summary>
    /// Invariant formatting keeps 1.5 from becoming 1,5 on a machine with another culture.
    /// </summary>
    public static string Field(string name, object value) =>
        $"{Uri.EscapeDataString(name)}={Uri.EscapeDataString(FormattableString.Invariant($"{value}"))}&";

    public static string Purchase(long generator, double time) =>
        Command("purchase", ("generator_id", generator), ("time", time));

    public static string Automate(long generator, double time) =>
        Command("automate", ("generator_id", generator), ("time", time));

    public static string Increment(long generator, double time, object amount, object cost) =>
        Command("increment", ("generator_id", generator), ("time", time), ("amount", amount), ("cost", cost));

    /// <summary>The price of so many units of the first generator.</summary>
    public static double Price(int owned, int count) => new Tickwork.UnitPrice(100, 1.32).OfMany(owned, count);

    public static string Collect(long generator, double time, object count, object payout, int units = 1) => Command(
        "collect", ("generator_id", generator), ("time", time), ("client_per_collect", 1), ("client_unit", units),
        ("count", count), ("payout", payout));
}
