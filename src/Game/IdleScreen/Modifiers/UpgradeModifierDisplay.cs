using Engine.Drawing;
using Game.Collection;
using Game.Idle;
using Game.Rewards;
using Game.Ui.UISystem;
using Tickwork;
using static Game.IdleScreen.ModifierDisplayUtil;

namespace Game.IdleScreen;

/// <summary>What an agent, a costume or a collector does now, and what it would do one level up.</summary>
public sealed class UpgradeModifierDisplay : Component
{
    private const int CollectorLines = 2;

    [Authored] public DisplayableResourceDisplay? targetDisplay;
    [Authored] public Text? bonusHeader;
    [Authored] public BonusLine[] bonusLines = [];

    public void Set(ICollectionMember member, bool showNextLevel)
    {
        if (member is IModifier modifier)
        {
            bonusHeader?.Value = LanguageManager.Get("AgentDetailsBonusHeader");
            SetAgent(modifier, showNextLevel);
        }
        else if (member is Collector collector)
        {
            SetCollector(collector, showNextLevel);
        }
    }

    public void SetAgent(IModifier modifier, bool hasNextLevel)
    {
        var level = modifier.modifierDataIndex;
        targetDisplay?.Set(FindFirstTarget(modifier), "");
        var lines = modifier.modifierDataCollection.modifierDatas;
        if (lines.Length == 0 || bonusLines.Length == 0)
        {
            ErrorLogger.ReportFault("No referenced bonusLines and/or modifierDatas for modifier display.");
            return;
        }

        // The scene has lines enough for nearly everybody.
        while (bonusLines.Length < lines.Length)
            bonusLines = [.. bonusLines, bonusLines[^1].Copy()];

        foreach (var (view, line) in bonusLines.Zip(lines))
            view.SetLine(line, level, hasNextLevel ? level + 1 : null);
        HideFrom(lines.Length);
    }

    public void SetCollector(Collector collector, bool showNextLevel)
    {
        bonusHeader?.Value = LanguageManager.Get("CollectorDetailsBonusheader");
        if (collector.CurrentReward is not { Resource: { } resource } reward)
        {
            ErrorLogger.ReportFault(
                "The collector does not have a currentReward or the reward does not have a valid resource.");
            return;
        }

        targetDisplay?.Set(resource, LanguageManager.Get("AgentDetailsStatCollectorType"));
        if (bonusLines is not [var amount, var time, ..])
        {
            ErrorLogger.ReportFault(bonusLines.Length == 0
                ? "No referenced bonusLines for modifier display."
                : $"Number of modifier bonus lines is {bonusLines.Length}, collectors require at least {CollectorLines}.");
            return;
        }

        var next = collector.NextLevel;
        amount.SetLine(next?.reward_amount, resource.Icon, null, resource.Name, showNextLevel, "x", reward.quantity, false);
        time.SetLine(
            next?.duration_in_seconds, GetBonusIcon(GeneratorSpeedCategory), null, LanguageManager.Get("TimeToCollect"),
            showNextLevel, "", collector.DurationInSeconds, valuesAsTime: true);
        HideFrom(CollectorLines);
    }

    private void HideFrom(int index)
    {
        foreach (var line in bonusLines.Skip(index))
            line.Hide();
    }

    /// <summary>One line of the display. It leaves out a next level that changes nothing.</summary>
    [Authored]
    public sealed class BonusLine
    {
        [Authored(Required = true)] public CostumeBonusItem root = null!;

        /// <summary>How many characters a length of time may take.</summary>
        public int productionTimeMaxLength = 13;

        public void SetLine(IModifierData data, int level, int? nextLevel)
        {
            var category = data.modifierCategoryId;
            SetLine(
                nextLevel is { } next ? data.GetAmount(next) : null, GetBonusIcon(category), GetBonusMaterial(category),
                GetName(category), nextLevel is not null, "x", data.GetAmount(level), valuesAsTime: false);
            root.ShowTarget(category, FindTarget(data));
        }

        public void SetLine(
            double? nextLevelAmount, ImageRef? icon, Material? iconMaterial, string categoryName, bool hasNextLevel,
            string prefix, double currentBonusAmount, bool valuesAsTime)
        {
            var showsNext = hasNextLevel && nextLevelAmount != currentBonusAmount;
            root.Show(icon, iconMaterial, categoryName, Format(currentBonusAmount), showsNext ? Format(nextLevelAmount) : null);

            string Format(double? amount) => amount switch
            {
                null => "",
                { } seconds when valuesAsTime => GeneratorUpgradeUI.FormatSpeed(seconds, productionTimeMaxLength),
                { } number => prefix + Util.ToIdleBonusString(number),
            };
        }

        public void Hide() => root.Hide();

        /// <summary>Another line, below all that there are.</summary>
        public BonusLine Copy() => new()
        {
            root = root.Instantiate(root.Owner.Parent),
            productionTimeMaxLength = productionTimeMaxLength,
        };
    }
}
