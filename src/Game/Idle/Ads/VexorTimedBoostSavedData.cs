using Tickwork;

namespace Game.Idle;

/// <summary>Whether the ad boost applies. It is worked out anew for each run, and never stored.</summary>
public sealed class VexorTimedBoostSavedData(bool active) : BoostSavedData(active, saveId: "", serializer: null);
