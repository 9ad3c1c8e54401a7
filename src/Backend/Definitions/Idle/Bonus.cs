using Backend.Definitions.Reading;
using Tickwork;

namespace Backend.Definitions.Idle;

/// <summary>One modifier line: an amount for each level of its owner, for one generator or for everything.</summary>
internal sealed record Bonus(CategoryDefinition Category, GeneratorDefinition? Generator, IReadOnlyList<double> Amounts)
{
    /// <summary>The lines of an element's &lt;bonus&gt; children, one for each generator that they name.</summary>
    public static Bonus[] ReadAll(Source owner) => [.. owner.Children("bonus").SelectMany(Read)];

    /// <summary>Levels count from 1.</summary>
    public ModifierTerm At(int level) => new(Category.Priority, Category.Operation, ModifierMath.AmountAt(Amounts, level - 1));

    public bool Affects(GeneratorDefinition generator) => Generator is null || Generator == generator;

    public object Record() => new
    {
        affect_all = Generator is null,
        modifiable = Generator?.Symbol ?? "",
        modifier_category = Category.Symbol,
        amounts = Amounts,
    };

    private static IEnumerable<Bonus> Read(Source source)
    {
        var line = new Bonus(source.Reference<CategoryDefinition>("category"), null, source.Numbers("amounts"));
        return source.Has("for")
            ? source.References<GeneratorDefinition>("for").Select(generator => line with { Generator = generator })
            : [line];
    }
}
