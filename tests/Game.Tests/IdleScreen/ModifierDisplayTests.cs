using Engine;
using Engine.Authoring;
using Engine.Platform;
using Engine.Typography;
using Game.IdleScreen;
using Tickwork;
using static Game.IdleScreen.ModifierDisplayUtil;

namespace Game.Tests.IdleScreen;

public sealed class ModifierDisplayTests : TestGame
{
    private const string Payout = GeneratorPayoutCategory, Speed = GeneratorSpeedCategory, Power = AscensionPowerCategory;

    public ModifierDisplayTests() => Runtime.Assets.MountUnpacked(ContentFolder.Authored!);

    [Fact]
    public void Bonuses_multiply_by_category_under_the_target_of_their_first_line()
    {
        var combined = Combine(
            new Helper(1, Line("jar", Payout, 2)),
            new Helper(2, Line("jar", Payout, 1, 1.5), Line("loom", Speed, 1, 4)),
            new Helper(0, Line("kettle", Payout, 9)));

        Assert.Equal((1, "jar"), (combined.Count, combined[0].modifiable));
        Assert.Equal(["x3 glim", "x4 speed"], combined[0].bonuses.Select(bonus => bonus.FormatBonus()));
    }

    [Fact]
    public void There_is_room_for_any_number_of_targets_and_categories()
    {
        string[] categories = [Payout, Speed, Power, "luck"];
        var lines = (string target) => Array.ConvertAll(categories, category => Line(target, category, 2));
        var combined = Combine([.. Enumerable.Range(0, 20).Select(index => new Helper(1, lines($"machine{index}")))]);

        Assert.Equal(["x2 glim", "x2 speed", "x2 lantern light", ""], combined[19].bonuses.Select(bonus => bonus.FormatBonus()));
    }

    [Theory]
    [InlineData("jar", Payout, true)]
    [InlineData("loom", Payout, false)]
    [InlineData(null, Speed, true)]
    [InlineData(null, Power, false)]
    public void A_line_affects_its_own_generator_or_all(string? target, string category, bool affects) =>
        Assert.Equal(affects, AffectsGenerator("jar", Line(target, category, 2)));

    [Fact]
    public void The_next_level_is_shown_where_it_changes_something()
    {
        var display = Make<UpgradeModifierDisplay>("upgrade");
        var helper = new Helper(1, Line(null, Payout, 9999, 12000), Line(null, Speed, 1.5, 1.5));

        display.SetAgent(helper, hasNextLevel: true);
        Assert.Equal(["Every machine", "Glim", "x9999", "x12.00 K", "Speed", "x1.5"], Read(display));
        display.SetAgent(helper, hasNextLevel: false);
        Assert.Equal(["Every machine", "Glim", "x9999", "Speed", "x1.5"], Read(display));
    }

    [Fact]
    public void A_member_may_have_more_bonuses_than_the_scene_has_lines()
    {
        var display = Make<UpgradeModifierDisplay>("upgrade");
        var lines = Array.ConvertAll([2f, 3, 4, 5, 6], factor => Line(null, Payout, factor));

        display.SetAgent(new Helper(1, lines), hasNextLevel: false);
        Assert.Equal(["x2", "x3", "x4", "x5", "x6"], Read(display).Where(words => words.StartsWith('x')));
        display.SetAgent(new Helper(1, Line(null, Payout, 7)), hasNextLevel: false);
        Assert.Equal(["x7"], Read(display).Where(words => words.StartsWith('x')));
    }

    [Fact]
    public void A_shorter_list_uses_the_lines_of_the_last_and_hides_the_rest()
    {
        var display = Make<CombinedModifierDisplay>("combined");
        var header = display.Owner.Find("Header")!;

        display.Set(Combine(new Helper(1, Line(null, Payout, 2), Line(null, Speed, 3))), header);
        Assert.Equal(["Good with", "Every machine", "x2", "x3"], Read(display));
        display.Set(Combine(new Helper(1, Line(null, Power, 5))), header);
        Assert.Equal(["Good with", "Every machine", "x5"], Read(display));
        Assert.Equal(4, display.Owner.Children.Count);
        display.Set(null, header);
        Assert.Empty(Read(display));
    }

    [Fact]
    public void The_basic_display_puts_bonuses_into_words()
    {
        var display = Make<BasicModifierDisplay>("basic");
        display.Set(new Helper(2, Line(null, Speed, 2, 3)));
        Assert.Equal(["Every machine", "x3 speed"], Read(display));
    }

    private static T Make<T>(string template) where T : Component =>
        Runtime.Assets.Load<Template>($"idle_modifiers/{template}").Instantiate().Get<T>()!;

    private static IEnumerable<string> Read(Component display) =>
        display.Owner.GetAllInChildren<Text>().Select(label => label.Value).Where(words => words.Length > 0);

    private static ModifierData Line(string? target, string category, params double[] amounts) =>
        new(affectAll: target is null, target, category, amounts);

    private static CombinedModifiers Combine(params Helper[] helpers)
    {
        var combined = new CombinedModifiers();
        Array.ForEach(helpers, combined.AddModifier);
        return combined;
    }

    private sealed class Helper(int level, params IModifierData[] lines) : IModifier, IModifierDataCollection
    {
        public string id => "helper";
        public bool isContentSpecific => true;
        public bool canBeApplied => level > 0;
        public int modifierDataIndex => level - 1;
        public IModifierDataCollection modifierDataCollection => this;
        public IModifierData[] modifierDatas => lines;
    }
}
