using Engine;
using Engine.Authoring;
using Game.Framework;
using Game.Live;
using Game.Shell;
using Game.Ui;

namespace Varrow.Tools;

/// <summary>Plays a script of the story or a fight from the authored content, with no game around it, over and over.</summary>
internal static class InterludeStage
{
    /// <summary>The script or the fight of that name, which may be given without its bundle.</summary>
    public static DataAsset? Find(string name) => new[] { name, $"{name}/{name}", $"shootout_configs/{name}" }
        .Select(path => Runtime.Assets.Files.FirstOrDefault(file => file.Name == path && file.Extension == ".xml"))
        .Where(file => file?.ReadXml().Name.LocalName is nameof(PlotPointScript) or nameof(ShootoutConfig))
        .Select(file => Runtime.Assets.Load<DataAsset>(file!.Name))
        .FirstOrDefault();

    /// <param name="again">Called when the player has come to the end.</param>
    public static void Play(DataAsset interlude, Action again)
    {
        UILayerConfig.Config = null;
        ServiceManager.ProvideWithDefaultContainer(new UIMgr(autoEnterSinglePanel: false));
        ServiceManager.ProvideWithDefaultContainer(new GameService());
        ServiceManager.ProvideWithDefaultContainer(new HidePoolService());

        if (interlude is PlotPointScript script)
        {
            var player = Add<PlotPointPlayer>($"{PlotPointPanel.SceneBundle}/{PlotPointPanel.SceneName}");
            var translation = TranslationOf(script.ShortName, LanguageManager.CurrentLanguage.ToAssetBundleString());
            AddPanel<PlotPointPanel>().Play(player, script, translation, number: 1, script.shots.Length > 0 ? again : null);
        }
        else
        {
            var fight = Add<BossFight>($"{BossFightPanel.SceneBundle}/{BossFightPanel.SceneName}");
            AddPanel<BossFightPanel>().Play(fight, (ShootoutConfig)interlude, rewards: [], _ => again());
        }
    }

    public static PlotPointTranslation? TranslationOf(string script, string language) =>
        Runtime.Assets.Find<PlotPointTranslation>($"{PlotPointTranslation.BundleFromScript(script, language)}/{script}");

    private static T AddPanel<T>() where T : UIPanel
    {
        var entry = PanelStage.Find(typeof(T).Name)!;
        return Add<T>($"{entry.loadingBundleName}/{entry.sceneName}");
    }

    private static T Add<T>(string scene) where T : Component =>
        Runtime.Scenes.Add(Runtime.Assets.Load<Template>(scene)).Roots[0].Get<T>()!;
}
