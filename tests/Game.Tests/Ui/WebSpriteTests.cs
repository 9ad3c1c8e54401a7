/*
 * Tests the component that loads a picture from a bundle into an image, from the placeholder and
 * the fade to the release of the bundle. The constructor packs three bundles, one of them an atlas
 * whose sprite lies in another bundle, before it initialises the bundle system. The tests then set
 * references, let time pass, and compare the picture with the list of loaded bundles, which shows
 * a bundle that is kept too long.
 */
using Engine.Drawing;
using Game.Bundles;
using Game.Tests.Bundles;
using Game.Ui;
using Game.Ui.UISystem;

namespace Game.Tests.Ui;

public sealed class WebSpriteTests : BundleTest
{
    private const string Sheet = """
        <svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 8 8">
          <symbol id="star" viewBox="0 0 8 8"><rect width="8" height="8"/></symbol>
        </svg>
        """;

    private readonly WebSprite _sprite;

    public WebSpriteTests()
    {
        Content.Write("bundles/ui_badge/Badge.svg", Sheet);
        Content.Write("bundles/sky/sky.svg", Sheet);
        Content.Write("bundles/marks/marks.xml", """
            <SpriteAtlasInfo><sprites><sprite name="best" picture="ui_badge/Badge#star"/></sprites></SpriteAtlasInfo>
            """);
        Content.PackInto($"{Shipped}/{Platform}/asset_bundles");
        Init(new AssetConfig());
        _sprite = Spawn<Image>().Owner.Add<WebSprite>();
    }

    private Image Image => _sprite.ImageCom!;

    /// <summary>
    /// The file name is found despite its leading slash and capital letter. A sprite of an atlas
    /// needs two bundles, the atlas and the one with its picture, and both must stay loaded.
    /// </summary>
    [Theory]
    [InlineData("/Ui/Badge", null, "ui_badge/Badge", "ui_badge")]
    [InlineData("best", "marks", "ui_badge/Badge#star", "marks ui_badge")]
    public void A_picture_fades_in_and_holds_its_bundle_while_it_shows(string file, string? atlas, string name, string bundles)
    {
        _sprite.ImageRef = new ImageRef(file, atlas);
        Host.RunUntil(() => Image.Picture is not null);
        Assert.InRange(Image.Alpha, 0, 0.1f);

        Host.Run(0.3);
        Assert.Equal((name, 1, bundles), (Image.Picture!.Name, Image.Alpha, Loaded));

        _sprite.Enabled = false;
        Host.Run(1);
        Assert.Equal((null, ""), (Image.Picture, Loaded));
    }

    [Fact]
    public void A_glow_stands_in_while_a_picture_loads_and_one_in_memory_shows_at_once()
    {
        _sprite.ImageRef = new ImageRef("ui/Badge");
        Assert.Equal("kit/loading-picture", Image.Picture?.Name);
        Host.Run(0.5);

        var second = Spawn<Image>().Owner.Add<WebSprite>();
        second.ImageRef = new ImageRef("ui/Badge");

        // No frame has run since the reference was set, so neither placeholder nor fade may come
        // between.
        Assert.Equal(("ui_badge/Badge", 1), (second.ImageCom!.Picture?.Name, second.ImageCom.Alpha));
    }

    [Fact]
    public void A_background_keeps_its_last_picture_until_the_next_is_there_and_lets_go_of_all()
    {
        _sprite.keepsLast = true;
        Show("ui/Badge");
        Host.Run(0.5);

        // This reference is replaced before a frame runs. Its bundles must not remain, which is
        // why just sky is loaded in the end.
        Show("best", "marks");
        Show("sky");
        Assert.Equal("ui_badge/Badge", Image.Picture?.Name);
        Host.Run(0.5);
        Assert.Equal(("sky/sky", "sky"), (Image.Picture?.Name, Loaded));

        Show("ui/Badge");
        // Switched off straight after the request, so a load that finishes later must neither show
        // its picture nor hold its bundle.
        _sprite.Enabled = false;
        Host.Run(0.5);
        Assert.Equal((null, ""), (Image.Picture, Loaded));

        void Show(string file, string? atlas = null) => _sprite.ImageRef = new ImageRef(file, atlas);
    }

    [Fact]
    public void Only_the_latest_reference_shows_even_if_it_was_changed_in_place()
    {
        var reference = new ImageRef("ui/Badge");
        _sprite.ImageRef = reference;
        (reference.file, reference.spriteAtlasInfo) = ("worst", "marks");
        _sprite.errorImage = Picture.Placeholder;
        _sprite.ImageRef = reference;
        Host.Run(1);

        // One error is expected, from the second reference; the first has been dropped without a
        // trace.
        Assert.Equal(["Could not find worst in marks"], TakeErrors());
        Assert.Equal((_sprite.errorImage, ""), (Image.Picture, Loaded));
    }
}
