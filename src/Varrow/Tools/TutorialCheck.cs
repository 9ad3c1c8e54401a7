/*
 * Gathers the attributes found below the tutorial elements of the definition files and reports
 * those that name a panel, script, bundle or tutorial id that cannot be found. Run starts a
 * headless game first, because the constructor copies the ids that the running game has registered
 * and then listens for more. It next opens the mentioned panels that are closed, so that their ids
 * reach the shared set through that listener. Findings comes last: an id that registers after it
 * has been called would be reported as missing.
 */
using System.Xml;
using System.Xml.Linq;
using Backend;
using Game.Bundles;
using Game.Framework;
using Game.Live;
using Game.Online.GameServer.Tutorial;
using Game.Tutorial;
using Game.Ui;

namespace Varrow.Tools;

/// <summary>
/// Checks what the backend cannot know of a tutorial: the panels, bundles and scripts that it names, and the objects that it
/// points at. An id is known if it is authored in a panel, or registers when the panels that tutorials mention are opened.
/// </summary>
internal sealed class TutorialCheck
{
    /// <summary>The first stage in which everything has opened.</summary>
    private const string Stage = "glasshouse";

    /// <summary>
    /// The values of these are lists of references separated by spaces, and each reference is
    /// checked alone.
    /// </summary>
    private static readonly string[] TargetAttributes = ["targets", "ui_highlights", "ui_triggers"];
    /// <summary>
    /// The whole value of these is looked up as one type name, so it is not split.
    /// </summary>
    private static readonly string[] PanelAttributes = ["panel", "ui_panel_target"];

    private readonly (string Origin, XAttribute Attribute)[] _attributes;
    /// <summary>
    /// Grows while panels open, through the handler that the constructor adds.
    /// </summary>
    private readonly HashSet<string> _ids;

    /// <summary>Begins to note the ids of the game that is running.</summary>
    /// <param name="contentFolder">The folder that holds <c>definitions</c>.</param>
    public TutorialCheck(string contentFolder)
    {
        var folder = Path.Combine(contentFolder, "definitions");
        // The ordinal order keeps the report in the same order on every machine. Without
        // SetLineInfo the line numbers would be 0. The final Descendants leaves out the attributes
        // of an outermost tutorial element itself.
        _attributes =
        [
            .. from path in Directory.GetFiles(folder, "*.xml", SearchOption.AllDirectories).Order(StringComparer.Ordinal)
               let file = Path.GetRelativePath(folder, path).Replace('\\', '/')
               from element in XElement.Load(path, LoadOptions.SetLineInfo).DescendantsAndSelf("tutorial").Descendants()
               from attribute in element.Attributes()
               select ($"{file}:{((IXmlLineInfo)element).LineNumber}", attribute),
        ];

        var tutorials = Game.Tutorial.TutorialManager.Current;
        // The copy takes the ids registered so far and the handler takes the later ones, so both
        // are needed.
        _ids = [.. tutorials.RegisteredIds];
        tutorials.OnTutorialIDRegistered += (id, _) => _ids.Add(id);
    }

    public static IReadOnlyList<string> Run(string contentFolder)
    {
        using var game = new HeadlessGame(new Vector2(552, 310));
        game.Start(new HeadStart(Stage));
        var check = new TutorialCheck(contentFolder);
        // The filter is lazy and runs as the loop below advances, so a panel that an earlier turn
        // opened and left open is skipped. A panel that does not exist yet counts as closed.
        var closed = check.MentionedPanels().Where(type => UIMgr.Current.FindPanelIfExists(type) is not { IsOpen: true });
        foreach (var type in closed)
        {
            var panel = game.Open(type);
            // Ten steps of game time let the objects of the panel register their ids before it
            // closes.
            game.Host.Run(seconds: 1, step: 0.1);
            panel?.Close();
        }

        return check.Findings();
    }

    public List<string> Findings()
    {
        // Adds the ids authored on inactive objects too, since those may not have registered by
        // themselves.
        _ids.UnionWith(UIMgr.Current.AllPanels
            .SelectMany(panel => panel.Owner.GetAllInChildren<TutorialID>(includeInactive: true))
            .Select(marker => marker.AuthoredId));
        var findings = _attributes.SelectMany(each => ProblemsOf(each.Attribute).Select(what => $"{each.Origin}: {what}"));
        // One element can give the same message twice, for instance when two of its attributes
        // name the same missing target.
        return [.. findings.Distinct()];
    }

    /// <summary>
    /// A plain "target" counts only on a mask_generator; on other elements it is not checked.
    /// </summary>
    private static bool NamesTargets(XAttribute attribute) =>
        TargetAttributes.Contains(attribute.Name.LocalName)
        || attribute.Name == "target" && attribute.Parent!.Name == "mask_generator";

    private static string[] Words(XAttribute attribute) => attribute.Value.Split(' ', StringSplitOptions.RemoveEmptyEntries);

    /// <summary>
    /// The "is var path" part always succeeds and only names the path. For bundle "a" and asset "b"
    /// it is bundles/a/b.xml, and the name of its root element decides.
    /// </summary>
    private static bool IsScript(string bundle, string asset) =>
        Path.Combine(AuthoredContent.Folder, "bundles", bundle, $"{asset}.xml") is var path
        && File.Exists(path) && XElement.Load(path).Name == nameof(PlotPointScript);

    /// <summary>
    /// Tries every piece of every attribute as a type name, so "A:b C" is tried as A, b and C.
    /// Pieces that name no type give null, which OfType drops.
    /// </summary>
    private IEnumerable<Type> MentionedPanels() =>
        _attributes.SelectMany(each => each.Attribute.Value.Split(' ', ':')).Distinct()
            .Select(TutorialUtils.FindTypeForName).OfType<Type>();

    private IEnumerable<string> ProblemsOf(XAttribute attribute)
    {
        if (PanelAttributes.Contains(attribute.Name.LocalName) && TutorialUtils.FindTypeForName(attribute.Value) is null)
            yield return $"There is no panel \"{attribute.Value}\".";

        // The commands of plot points cross their two names.
        if (attribute is { Name.LocalName: "bundle", Value: var script }
            && (string?)attribute.Parent!.Attribute("asset") is { } home && !IsScript(home, script))
            yield return $"There is no script \"{script}\" in the bundle \"{home}\".";

        foreach (var bundle in attribute.Name == "bundles" ? Words(attribute) : [])
        {
            if (!ServiceManager.Resolve<AssetBundleManager>().AssetBundleExists(bundle))
                yield return $"There is no bundle \"{bundle}\".";
        }

        foreach (var target in NamesTargets(attribute) ? Words(attribute) : [])
        {
            // The reference is parsed once for each target and then compared with the known ids
            // until one matches.
            if (!_ids.Any(new ParsedTutorialRef(target).Matches))
                yield return $"Nothing has the tutorial id \"{target}\".";
        }
    }
}
