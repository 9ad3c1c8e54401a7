using Engine;
using Engine.Authoring;
using Game.Framework;
using Game.Shell;
using Game.Ui;

namespace Varrow.Tools;

/// <summary>Opens one panel from the authored content, with no game around it.</summary>
internal static class PanelStage
{
    public static IEnumerable<string> Names => Entries.Select(entry => entry.systemType.Name);

    private static List<UIPanelMapping.PanelEntry> Entries
    {
        get
        {
            UIPanelMapping_Game.Init();
            UIPanelMapping_Outside.Init();
            return UIPanelMapping.GetEntryList();
        }
    }

    /// <summary>The row of the panel whose class has this name.</summary>
    public static UIPanelMapping.PanelEntry? Find(string name) =>
        Entries.Find(entry => entry.systemType.Name.Equals(name, StringComparison.OrdinalIgnoreCase));

    public static void Open(UIPanelMapping.PanelEntry entry)
    {
        UILayerConfig.Config = null;
        ServiceManager.ProvideWithDefaultContainer(new UIMgr(autoEnterSinglePanel: true));
        var name = entry.downloadType == DownloadType.ResourceTemplate
            ? entry.loadingBundleName
            : $"{entry.loadingBundleName}/{entry.sceneName}";
        Runtime.Scenes.Add(Runtime.Assets.Load<Template>(name));
    }
}
