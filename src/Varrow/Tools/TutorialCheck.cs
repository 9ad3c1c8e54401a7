using System.Xml;
using System.Xml.Linq;
using Game.Online.GameServer.Tutorial;
using Game.Tutorial;
using Game.Ui;

namespace Varrow.Tools;

/// <summary>
/// Checks what the backend cannot know of a tutorial: the panels that it names, and the objects that it points at. Make it in
/// a started game, open every panel, and then ask for the findings. An id is known if it was registered or is authored.
/// </summary>
internal sealed class TutorialCheck
{
    private static readonly string[] TargetAttributes = ["targets", "ui_highlights", "ui_triggers"];
    private static readonly string[] PanelAttributes = ["panel", "ui_panel_target"];

    private readonly HashSet<string> _ids;

    public TutorialCheck()
    {
        var tutorials = Game.Tutorial.TutorialManager.Current;
        _ids = [.. tutorials.RegisteredIds];
        tutorials.OnTutorialIDRegistered += (id, _) => _ids.Add(id);
    }

    /// <param name="contentFolder">The folder that holds <c>definitions</c>.</param>
    public List<string> Findings(string contentFolder)
    {
        _ids.UnionWith(UIMgr.Current.AllPanels
            .SelectMany(panel => panel.Owner.GetAllInChildren<TutorialID>(includeInactive: true))
            .Select(marker => marker.AuthoredId));

        var folder = Path.Combine(contentFolder, "definitions");
        return
        [
            .. from file in Directory.GetFiles(folder, "*.xml", SearchOption.AllDirectories).Order(StringComparer.Ordinal)
               from element in XElement.Load(file, LoadOptions.SetLineInfo).DescendantsAndSelf("tutorial").Descendants()
               from problem in element.Attributes().SelectMany(ProblemsOf).Distinct()
               select $"{Path.GetRelativePath(folder, file).Replace('\\', '/')}:{((IXmlLineInfo)element).LineNumber}: {problem}",
        ];
    }

    private static bool NamesTargets(XAttribute attribute) =>
        TargetAttributes.Contains(attribute.Name.LocalName)
        || attribute.Name == "target" && attribute.Parent!.Name == "mask_generator";

    private IEnumerable<string> ProblemsOf(XAttribute attribute)
    {
        if (PanelAttributes.Contains(attribute.Name.LocalName) && TutorialUtils.FindTypeForName(attribute.Value) is null)
            yield return $"There is no panel \"{attribute.Value}\".";

        foreach (var target in NamesTargets(attribute) ? attribute.Value.Split(' ', StringSplitOptions.RemoveEmptyEntries) : [])
        {
            if (!_ids.Any(new ParsedTutorialRef(target).Matches))
                yield return $"Nothing has the tutorial id \"{target}\".";
        }
    }
}
