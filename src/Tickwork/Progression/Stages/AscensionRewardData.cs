/*
 * Holds the reward groups from which AscendAction picks the last one that the ascension's power
 * reaches. It stops at the first group out of reach, so the array has to be sorted by rising
 * ascendPowerRequired.
 */
namespace Tickwork;

/// <summary>What an ascension gives, in groups of rising power.</summary>
public class AscensionRewardData(string id, bool allowAsRewardWhenUnowned, AscensionRewardGroup[] ascensionRewardGroups)
    : IStaticData
{
    public AscensionRewardData() : this("", false, []) { }

    public AscensionRewardData(AscensionRewardData other) : this(FreshId.Next(), false, other.ascensionRewardGroups) { }

    public virtual string id { get; } = id;
    public virtual bool isContentSpecific => false;
    public virtual bool allowAsRewardWhenUnowned { get; } = allowAsRewardWhenUnowned;
    public virtual string[] availableCurrencyId { get; init; } = [];
    public virtual AscensionRewardGroup[] ascensionRewardGroups { get; } = ascensionRewardGroups;
}
