/*
 * Starts or ends scenes and moves the idle screen without waiting for the game to reach that
 * point. Bossfight and PlayPlotPoint differ only in what they do with an asset, so both pass an
 * action to PlayFromBundle, which checks the words and the bundle first. The rest act directly on
 * a service or on the idle panel.
 */
using Game.Bundles;
using Game.IdleScreen;
using Game.Live;
using Game.Ui;

namespace Game.DevConsole;

// Cheats that play something out of its turn: a fight, a scene of the story, a moment in the building.
public sealed partial class GameCommands
{
    private static string SkipBossfight(string[] args)
    {
        // A fight that exists but is not active counts as none.
        if (ServiceManager.Find<BossFight>() is not { IsActive: true } fight)
            return "No boss fight found.";

        fight.Skip();
        return "Boss fight skipped.";
    }

    private static string Reveal(string[] args)
    {
        UIMgr.Current.EnsurePanel<IdlePanel>(idle => idle.antFarmRig.PlayFancyReveal(generatorIndex: 0, agentIndex: 1));
        return "playing a reveal...";
    }

    private static string ScrollToRoom(string[] args)
    {
        if (args is not [var word, ..])
            return "must specify room index";

        var room = word.ToInt();
        // Room 0 is the office and the generators follow it, so the highest room equals the number
        // of generators: with 6 of them, 0 to 6 are valid.
        if (room < 0 || room > Operation.Generators.Length)
            return Help("SCROLL");

        UIMgr.Current.EnsurePanel<IdlePanel>(idle => idle.ScrollToRoom(room));
        return "scrolling to room " + word;
    }

    private string Bossfight(string[] args) => PlayFromBundle("BOSSFIGHT", args, "Staring bossfight.", fight =>
        BossFightPanel.OpenWith(fight, score =>
            ConfirmationPopupPanel.Build().Title("Boss Fight Over").Message($"Final Score: {score}")
                .UseBigConfirm(true).Open()));

    private string PlayPlotPoint(string[] args) =>
        PlayFromBundle("PLOTPOINT", args, "Starting plot point.", scene => PlotPointService.Current.PlayPlotPoint(scene, null));

    /// <summary>The first word names an asset and the second its bundle.</summary>
    private string PlayFromBundle(string command, string[] args, string answer, Action<AssetBundleReference> play)
    {
        // Both words are needed and no third is accepted.
        if (args is not [var asset, var bundle])
            return Help(command);
        if (!ServiceManager.Resolve<AssetBundleManager>().AssetBundleExists(bundle))
            return $"There is no bundle {bundle}. The asset comes first, and then its bundle.";

        play(new AssetBundleReference(asset, bundle));
        // Reached only when something has been started. The refusals above return before it.
        UI.Close();
        return answer;
    }
}
