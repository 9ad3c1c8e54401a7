/*
 * Gives the developer console a switch for printing the current floating ad, and builds a made-up
 * ad for viewing the popup. The switch is static, so it holds across ads and stages until toggled
 * again or the process ends. ShowFloatingAdDebugInfo checks it on each call, so callers need not.
 */
using Game.Currency;
using Game.DevConsole;
using Game.Rewards;
using Game.Ui.UISystem;

namespace Game.Idle;

// For the developer console.
public sealed partial class FloatingAd
{
    /// <summary>
    /// Used by FakeFloatingAd only if the configured server name contains "ci"; otherwise the agent
    /// id is 0.
    /// </summary>
    private const long AgentOnBuildServer = 4658;

    public static bool showDebugInfo { get; private set; }

    public static string ToggleFloatingAdDebugInfo()
    {
        // Flipped before the call below, so switching on prints the current ad at once and
        // switching off prints nothing.
        showDebugInfo = !showDebugInfo;
        // With no service or no content the argument is null, which prints a line instead of
        // throwing.
        ShowFloatingAdDebugInfo(ServiceManager.Find<TickworkService>()?.ServerContent?.floatingAd);
        return showDebugInfo ? "floating ad debug on" : "floating ad debug off";
    }

    public static void ShowFloatingAdDebugInfo(FloatingAd? floatingAd)
    {
        if (!showDebugInfo)
            return;
        if (floatingAd is not { } ad)
        {
            Print("Floating Ad is null");
            return;
        }

        Print($"Floating Ad: name: {ad.name}, show popup: {ad.showPopup}, duration: {ad.duration}, delay: {ad.delay}, " +
            $"collect in: {ad.respawnIn.SecondsFromNow}s, multiplier: {ad.multiplier}");
        if (ad.rewards.Length > 0)
            Print($"  reward: {ad.rewards.Length}");
        foreach (var reward in ad.rewards)
            Print($"      reward: {reward.Resource?.Name}, Quantity: {reward.Quantity}");
    }

    /// <summary>Makes an ad that no server knows of, for looking at the popup.</summary>
    public static FloatingAd FakeFloatingAd() => new()
    {
        name = "[Shoot Dunro!]",
        agentId = ConfigDatabase.GetString("server").Contains("ci") ? AgentOnBuildServer : 0,
        showPopup = true,
        rewards = [CreateFakeReward("Dummy Reward", 10000, "arrow_icon", "generic_icon_atlas_info")],
        multiplier = 100,
    };

    /// <summary>
    /// The currency definition is built in place, not looked up, so the reward can be shown without
    /// the server having sent one.
    /// </summary>
    public static CurrencyGrantReward CreateFakeReward(string name, int quantity, string iconName, string iconBundle) => new()
    {
        currency_amount = quantity,
        Resource = new CurrencyArchetype
        {
            symbol = CurrencySymbols.Soft,
            name = name,
            icon = new ImageRef(iconName, iconBundle),
        },
    };

    private static void Print(string line) => VexorConsole.Current.Log(line);
}
