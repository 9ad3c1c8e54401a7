using Engine;
using Engine.Authoring;
using Game.Framework;
using Game.Shell;
using Game.Ui;

namespace Varrow.Tools;

/// <summary>Opens one panel from the authored content, with no game around it.</summary>
internal static class PanelStage
{
    /// <summary>The row of the panel whose class has this name.</summary>
    public static UIPanelMapping.PanelEntry? Find(string name)
    {
        UIPanelMapping_Game.Init();
        UIPanelMapping_Outside.Init();
        return UIPanelMapping.GetEntryList()
            .Find(entry => entry.systemType.Name.Equals(name, StringComparison.OrdinalIgnoreCase));
    }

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
