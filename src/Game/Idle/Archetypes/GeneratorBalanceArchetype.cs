/*
 * Supplies the simulation with a generator's costs, payout, speed and milestone modifiers, read
 * from the server's definition. The inherited AfterUpdate enters this same object as static data,
 * so the properties read the deserialized fields directly. Agent requirements are a separate type
 * that is checked against the player's object store.
 */
using Game.Collection;
using Game.Online.GameServer;
using Game.Serialization;
using Tickwork;

namespace Game.Idle;

/// <summary>A generator's numbers in one stage, the agents it needs, and the bonuses of its milestones.</summary>
[RootObjectStore.Register("idle_generator_balance_archetype")]
public sealed class GeneratorBalanceArchetype : AbstractIdleResource<IGeneratorBalanceData>, IGeneratorBalanceData
{
    /// <summary>
    /// Buying, automating, payouts and units all use this one currency, through the four id
    /// properties below.
    /// </summary>
    public const string CurrencyId = Content.CurrencyId;

    private double _costToBuy;
    private double _costToAutomate;
    private double _basePayout;
    private double _baseUnitCost;
    private double _rampingCoefficient;
    private double _baseSpeed;
    private AgentLevelRequirement[] _buyRequirements = [];
    private AgentLevelRequirement[] _automationRequirements = [];
    private ModifierSerializable[] _modifiers = [];

    public double costToBuy => _costToBuy;
    public double costToAutomate => _costToAutomate;
    public double basePayout => _basePayout;
    public double baseGeneratorUnitCost => _baseUnitCost;
    public double rampingCoefficient => _rampingCoefficient;
    public double baseSpeed => _baseSpeed;
    /// <summary>
    /// This is the ModifierSerializable array itself, seen through its interface: storing another
    /// implementation in it would throw at run time.
    /// </summary>
    public IModifierData[] modifierDatas => _modifiers;

    public AgentLevelRequirement[] BuyRequirements => _buyRequirements;
    public AgentLevelRequirement[] AutomationRequirements => _automationRequirements;

    public string buyCurrencyId => CurrencyId;
    public string automateCurrencyId => CurrencyId;
    public string payoutCurrencyId => CurrencyId;
    public string generatorUnitCurrencyId => CurrencyId;
    /// <summary>
    /// Empty because requirements are expressed as agent levels, in BuyRequirements and
    /// AutomationRequirements.
    /// </summary>
    public UpgradeableCurrencyRequirement[] upgradeableCurrencyBuyRequirements => [];
    public UpgradeableCurrencyRequirement[] upgradeableCurrencyAutomationRequirements => [];

    protected override void SerializeFields(IStreamSerializer s)
    {
        base.SerializeFields(s);
        s.Serialize("cost_to_buy", ref _costToBuy);
        s.SerializeArray("buy_requirements", ref _buyRequirements);
        s.Serialize("cost_to_automate", ref _costToAutomate);
        s.SerializeArray("automation_requirements", ref _automationRequirements);
        s.Serialize("base_payout", ref _basePayout);
        s.Serialize("base_generator_unit_cost", ref _baseUnitCost);
        s.Serialize("ramping_coefficient", ref _rampingCoefficient);
        s.Serialize("base_speed", ref _baseSpeed);
        // These fill modifierDatas, so the key names milestones while the property does not.
        s.SerializeArray("generator_unit_target_modifiers", ref _modifiers);
    }

    /// <summary>The player has to have this agent, at this level or above.</summary>
    public sealed class AgentLevelRequirement : ISerializable
    {
        public long agentId;
        public int level;

        /// <summary>
        /// A missing agent gives a null level, and comparing null with &gt;= is false, so even a
        /// required level of 0 fails without the agent. With level 3 required, an agent at 3 passes
        /// and one at 2 does not.
        /// </summary>
        public bool Validate(RootObjectStore objectStore) => objectStore.Get<Agent>(agentId)?.Level >= level;

        public void Serialize(IStreamSerializer s)
        {
            s.Serialize("agent_id", ref agentId);
            s.Serialize("level", ref level);
        }
    }
}
