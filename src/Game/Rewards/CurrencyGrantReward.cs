using Game.Idle;
using Game.Rewards.Core.Loot;
using Game.Serialization;

namespace Game.Rewards;

/// <summary>A reward of a currency, whose amount may be beyond any whole number.</summary>
public sealed class CurrencyGrantReward : Reward
{
    public double currency_amount;

    public double Quantity => currency_amount > 0 ? currency_amount : quantity;

    public string FormatRewardQuantity(float? multiplier = null) => Util.ToIdleCurrencyString(Quantity * (multiplier ?? 1));

    public override void Serialize(IStreamSerializer s)
    {
        base.Serialize(s);
        s.Serialize("currency_amount", ref currency_amount);
    }
}
