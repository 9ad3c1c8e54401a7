using Engine;
using Engine.Assets;
using Engine.Authoring;
using Engine.Drawing;
using Engine.Skeletons;
using Engine.Typography;

namespace Varrow.Tools;

/// <summary>Puts one authored thing alone on the screen, at its own size if it has one.</summary>
internal static class SpecimenStage
{
    private const float SmallestPicture = 512;

    /// <summary>The names of all in <c>content/specimens</c> that can be shown, without the parts they are made of.</summary>
    public static IEnumerable<string> Names => Runtime.Assets.Files
        .Where(file => file.Name.StartsWith("specimens/", StringComparison.Ordinal) && IsTemplate(file))
        .Where(file => !file.Name.Contains("/parts/"))
        .Select(file => file.Name);

    /// <summary>Takes the place of whatever was shown.</summary>
    /// <param name="name">Of a panel, template, character, picture, script or fight; "specimens/" may be left out.</param>
    /// <returns>The size that it was made for.</returns>
    /// <exception cref="ContentException"/>
    public static Vector2 Show(string name)
    {
        Runtime.Renderer.Background = Theme.Current.Colors.GetValueOrDefault("night.1");
        if (PanelStage.Find(name) is { } panel)
        {
            Clear(Canvas.ReferenceScreen);
            PanelStage.Open(panel);
            return Canvas.ReferenceScreen;
        }

        if (InterludeStage.Find(name) is { } interlude)
        {
            Clear(Canvas.ReferenceScreen);
            InterludeStage.Play(interlude, again: () => Runtime.Scenes.Roots.First().Add(new Encore(name)));
            return Canvas.ReferenceScreen;
        }

        var original = Find(name);
        var size = original.Transform is { Size: { X: > 0, Y: > 0 } own } placed && placed.AnchorMin == placed.AnchorMax
            ? own
            : Canvas.ReferenceScreen;
        var shown = original.Instantiate(Clear(size));
        if (shown.Transform.Size == size)
            shown.Transform.LocalPosition = (shown.Transform.Pivot - new Vector2(0.5f)) * size;
        return size;
    }

    public static void ShowProblem(string message)
    {
        var label = new SceneObject("Problem", Clear(Canvas.ReferenceScreen));
        label.Transform.Stretch(new Edges(64));
        label.Add(new Text
        {
            // Not by way of the theme, which may be what is wrong.
            Font = new Font { Typefaces = [Runtime.Assets.Load<Typeface>("fonts/nunito-latin-600-normal")] },
            Value = message,
            Rich = false,
            Wrap = true,
            Align = Alignment.TopLeft,
            Color = new Color(1, 0.6f, 0.4f),
        });
    }

    /// <summary>The root of a template; "specimens/" may be left out.</summary>
    /// <exception cref="ContentException"/>
    public static SceneObject FindTemplate(string name)
    {
        var assets = Runtime.Assets;
        if ((assets.Find<Template>($"specimens/{name}") ?? assets.Find<Template>(name)) is { } template)
            return template.Root;

        string[] known =
        [
            .. Names.Select(each => each["specimens/".Length..]), .. PanelStage.Names, .. assets.Files.Select(file => file.Name),
        ];
        var hint = Spelling.Suggest(name, known);
        throw new ContentException(new ContentError(name, 0, $"Nothing that can be shown has that name.{hint}"));
    }

    private static SceneObject Clear(Vector2 size)
    {
        foreach (var scene in Runtime.Scenes.Loaded.ToArray())
            Runtime.Scenes.Unload(scene);

        var stage = new SceneObject("Stage");
        stage.Add(new Canvas { ReferenceSize = size });
        return stage;
    }

    private static SceneObject Find(string name)
    {
        var assets = Runtime.Assets;
        if (assets.Exists<Template>($"specimens/{name}"))
            return FindTemplate(name);

        var isTemplate =
            assets.Files.Any(file => file.Name.Equals(name, StringComparison.OrdinalIgnoreCase) && IsTemplate(file));
        if (!isTemplate && (assets.Find<Skeleton>(name) ?? assets.Find<Skeleton>($"{name}/{name}")) is { } skeleton)
            return Frame(skeleton);
        return !isTemplate && assets.Find<Picture>(name) is { } picture ? Frame(picture) : FindTemplate(name);
    }

    private static bool IsTemplate(AssetFile file) => file.Extension == ".xml" && Template.IsRootElement(file.ReadXml());

    private static SceneObject Frame(Picture picture)
    {
        var frame = SceneObject.Detached("Picture");
        frame.Transform.Resize(picture.Size * Math.Max(1, SmallestPicture / Math.Max(picture.Size.X, picture.Size.Y)));
        frame.Add(new Image { Picture = picture });
        return frame;
    }

    /// <summary>Frames a character that plays all that it knows in turn, with room around it to leap and to hang.</summary>
    private static SceneObject Frame(Skeleton skeleton)
    {
        var frame = SceneObject.Detached("Character");
        var figure = new SceneObject("Figure", frame);
        frame.Transform.Resize(new Vector2(2 * SmallestPicture));
        figure.Transform.Resize(new Vector2(SmallestPicture));
        figure.Transform.Position = new Vector2(0, -SmallestPicture / 8);
        var animations = skeleton.Animations.Select(animation => animation.Name);
        figure.Add(new SkeletonView { Skeleton = skeleton, Animations = [.. animations] });
        return frame;
    }

    /// <summary>Shows a thing again in the next frame, when the callbacks of its first run have returned.</summary>
    private sealed class Encore(string name) : Component
    {
        protected override void OnFirstFrame() => Show(name);
    }
}
