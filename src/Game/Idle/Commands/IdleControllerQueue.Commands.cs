/*
 * Holds what waits to be sent to the server, one small class per kind of command. Each object has
 * two uses: its CurrencyDelta goes into the prediction of the server's balance, and AddToParams
 * writes it into the request. Some commands are complete when constructed, while those with an Add
 * method take in several player actions before they are sent. The delta and the written fields
 * must describe the same change, or the server's answer will disagree with the prediction.
 */
using System.Globalization;
using Game.Online.GameServer;
using Tickwork;

namespace Game.Idle;

// The commands and their form on the wire. Each begins with its "cmd", by which the server tells where the last one ended.
public sealed partial class IdleControllerQueue
{
    private interface ICommand
    {
        /// <summary>The amount by which the server's balance will change.</summary>
        double CurrencyDelta { get; }

        /// <summary>
        /// Writes cmd before any other field; a field written ahead of it would be counted with the
        /// previous command.
        /// </summary>
        void AddToParams(NetMsg.Builder builder);
    }

    /// <summary>The shortest text that reads back as the same bits.</summary>
    private static string TextOf(double number) => number.ToString("R", CultureInfo.InvariantCulture);

    private abstract class GeneratorCommand(string cmd, long generatorId) : ICommand
    {
        public long GeneratorId => generatorId;

        public abstract double CurrencyDelta { get; }

        /// <summary>
        /// Starts as the moment of construction; commands that merge several actions move it on to
        /// the latest one.
        /// </summary>
        protected double Time { get; set; } = Timestamp;

        public virtual void AddToParams(NetMsg.Builder builder) => builder
            .Param("commands[][cmd]", cmd)
            .Param("commands[][generator_id]", generatorId)
            .Param("commands[][time]", TextOf(Time));
    }

    /// <summary>The cost is not sent: it stands in the definition.</summary>
    private abstract class GeneratorCommandWithCost(string cmd, long generatorId, double cost)
        : GeneratorCommand(cmd, generatorId)
    {
        /// <summary>
        /// Negative because the player pays: a cost of 100 lowers the predicted balance by 100.
        /// </summary>
        public override double CurrencyDelta => -cost;
    }

    private sealed class PurchaseCommand(long generatorId, double cost)
        : GeneratorCommandWithCost("purchase", generatorId, cost);

    private sealed class AutomateCommand(long generatorId, double cost)
        : GeneratorCommandWithCost("automate", generatorId, cost);

    private sealed class IncrementUnitCommand(long generatorId) : GeneratorCommand("increment", generatorId)
    {
        private int _amount;
        /// <summary>
        /// A compensated sum keeps rounding errors from piling up over many additions, since
        /// prediction and answer may differ by only a tiny relative amount.
        /// </summary>
        private CompensatedSum _cost;

        public override double CurrencyDelta => -_cost.Value;

        /// <summary>
        /// Merges another purchase into this command. Adding 5 units for 100 and then 10 for 250
        /// sends amount 15 and cost 350, with the time of the second, and gives a delta of -350.
        /// </summary>
        public void Add(int amount, double cost) => (Time, _amount, _cost) = (Timestamp, _amount + amount, _cost.Plus(cost));

        public override void AddToParams(NetMsg.Builder builder)
        {
            // The base call writes cmd, so it has to stay ahead of the amount and cost.
            base.AddToParams(builder);
            builder.Param("commands[][amount]", _amount).Param("commands[][cost]", TextOf(_cost.Value));
        }
    }

    private sealed class CollectCommand(long generatorId) : GeneratorCommand("collect", generatorId)
    {
        private int _unit;
        private double _perCollect;
        private ulong _count;
        private CompensatedSum _payout;

        public override double CurrencyDelta => _payout.Value;

        /// <summary>
        /// Count and payout add up, while time, unit and payout per collect keep only the latest
        /// values. After 3 collects paying 30 and 2 paying 40 at 20 each, the command sends count
        /// 5, payout 70 and 20 per collect, so count times the last rate need not equal the payout.
        /// </summary>
        public void Add(ulong count, double payout, DateTime time, int unit, double perCollect)
        {
            (Time, _unit, _perCollect) = (SecondsOf(time), unit, perCollect);
            _count += count;
            _payout = _payout.Plus(payout);
        }

        public override void AddToParams(NetMsg.Builder builder)
        {
            base.AddToParams(builder);
            builder
                .Param("commands[][client_per_collect]", TextOf(_perCollect))
                .Param("commands[][client_unit]", _unit)
                .Param("commands[][count]", _count)
                .Param("commands[][payout]", TextOf(_payout.Value));
        }
    }

    private sealed class ReentryBoostCommand : ICommand
    {
        private double _time;

        public double CurrencyDelta { get; private set; }

        /// <summary>
        /// Sums the extras and keeps the latest time: 50 and then 20 are sent as one payout of 70.
        /// </summary>
        public void Add(double payout) => (_time, CurrencyDelta) = (Timestamp, CurrencyDelta + payout);

        public void AddToParams(NetMsg.Builder builder) => builder
            .Param("commands[][cmd]", "reentry_boost")
            .Param("commands[][time]", TextOf(_time))
            .Param("commands[][payout]", TextOf(CurrencyDelta));
    }

    /// <summary>
    /// The payout serves only the prediction; the request names the time skip by id and carries no
    /// amount.
    /// </summary>
    private sealed class TimeSkipCommand(long timeSkipId, double payout) : ICommand
    {
        public double CurrencyDelta => payout;

        // The missing bracket is part of the protocol.
        public void AddToParams(NetMsg.Builder builder) =>
            builder.Param("commands[][cmd]", "time_skip").Param("commands[][time_skip_id", timeSkipId);
    }

    /// <summary>
    /// As with a time skip, only the id is sent, and the payout stays here for the prediction.
    /// </summary>
    private sealed class CurrencyGrantCommand(long grantId, double payout) : ICommand
    {
        public double CurrencyDelta => payout;

        public void AddToParams(NetMsg.Builder builder) =>
            builder.Param("commands[][cmd]", "currency_grant").Param("commands[][grant_id]", grantId);
    }

    private sealed class AdvanceBoostCommand(double time) : ICommand
    {
        /// <summary>
        /// Moves no money itself, so the predicted balance stays as it is.
        /// </summary>
        public double CurrencyDelta => 0;

        public void AddToParams(NetMsg.Builder builder) =>
            builder.Param("commands[][cmd]", "advance_boost").Param("commands[][time]", TextOf(time));
    }

    /// <summary>
    /// Takes the moment at which the boost ends, not its length; the caller adds the seconds to the
    /// current time.
    /// </summary>
    private sealed class ForceBoostCheat(double endTime) : ICommand
    {
        public double CurrencyDelta => 0;

        public void AddToParams(NetMsg.Builder builder) => builder
            .Param("commands[][cmd]", "cheat")
            .Param("commands[][cheat]", "force_boost")
            .Param("commands[][boost_time]", TextOf(endTime));
    }

    /// <summary>
    /// Takes a length in seconds, unlike the boost cheat, and sends it as the amount.
    /// </summary>
    private sealed class ForcedIdleGoalCommand(double seconds) : ICommand
    {
        public double CurrencyDelta => 0;

        public void AddToParams(NetMsg.Builder builder) =>
            builder.Param("commands[][cmd]", "forced_idle").Param("commands[][amount]", TextOf(seconds));
    }
}
