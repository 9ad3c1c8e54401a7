using Game.Collection;

namespace Game.IdleScreen;

/// <summary>
/// The cut-away building: the office on top, and below it one room for each generator. Now and then the light of a room, or
/// of somebody in it, flickers.
/// </summary>
public sealed class AntFarmRig : Component
{
    /// <summary>The office, then the generators. A stage with more generators has no rooms for the last.</summary>
    [Authored(Required = true)] public IdleRoomRig[] roomRigs = [];

    [Authored] public AntFarmCameraRig? cameraRig;

    [Authored] public IdleDisplayCaseRig? displayCaseRig;

    [Authored] public WindowScissorCamera? displayCaseCam;

    /// <summary>Takes the place of the last room in use, and reaches down from there.</summary>
    [Authored] public Transform? foundation;

    /// <summary>The least and the most seconds between two flickers.</summary>
    [Authored] public Vector2 generatorFlickerRange = new(60, 90);

    [Authored] public Vector2 agentFlickerRange = new(40, 90);

    private float _untilGeneratorFlicker;
    private float _untilAgentFlicker;

    public void Set(IdleRoomLoader loader)
    {
        Clear();
        if (loader.GetOfficeInfo() is not { } office)
            return;

        var count = Math.Min(loader.GeneratorCount, roomRigs.Length - 1);
        roomRigs[0].ShowDravellaOffice(office);
        for (var index = 0; index < count; index++)
            roomRigs[index + 1].Show(loader.GetGeneratorInfo(index));
        cameraRig?.ShowCameras(count + 1);
        foundation?.Position = roomRigs[count].Transform.Position;
        foundation?.Owner.ActiveSelf = true;
    }

    /// <summary>Adds the display case one storey below the last room, and moves the foundation down with it.</summary>
    public void SetDisplayCase(IdleRoomLoader loader)
    {
        if (displayCaseRig is null)
            return;

        var last = roomRigs[Math.Min(loader.GeneratorCount, roomRigs.Length - 1)].Transform.Position;
        var place = last + roomRigs[1].Transform.Position - roomRigs[0].Transform.Position;
        displayCaseRig.Transform.Position = place;
        foundation?.Position = place;
        displayCaseRig.Show();
        displayCaseCam?.SetShown(true);
    }

    public void Clear()
    {
        foreach (var room in roomRigs)
            room.Clear();
        cameraRig?.ShowCameras(0);
        displayCaseCam?.SetShown(false);
        foundation?.Owner.ActiveSelf = false;
    }

    public void ShowBuiltRoom(int generatorIndex) => RoomOf(generatorIndex)?.ShowBuiltRoom();

    /// <summary>Holds back the building of rooms while nobody would see it, or lets it go on.</summary>
    /// <returns>Whether an upgraded room has begun to show itself.</returns>
    public bool Stopper(bool stoppered)
    {
        var hasBegun = false;
        foreach (var room in roomRigs)
            hasBegun |= room.Stopper(stoppered);
        return hasBegun;
    }

    public void PlayFancyReveal(int generatorIndex, int agentIndex) => RoomOf(generatorIndex)?.PlayAgentReveal(agentIndex);

    /// <inheritdoc cref="IdleRoomRig.PlayRoamingAgentReveal"/>
    public bool PlayFancyRevealRoamingAgent(IdleGeneratorUI generatorUI, float duration, RoamingEnd? onRoamingAgentComplete) =>
        RoomOf(generatorUI.listIndex)?.PlayRoamingAgentReveal(generatorUI, duration, onRoamingAgentComplete) ?? false;

    public void RoamingAgentComplete(IdleGeneratorUI? generatorUI)
    {
        if (generatorUI is not null)
            RoomOf(generatorUI.listIndex)?.ResetRoamingAgent();
    }

    public void TrySpinZinnow() => roomRigs[0].TrySpinZinnow();

    public void CelebrateMilestone(int generatorIndex)
    {
        RoomOf(generatorIndex)?.Celebrate();
        TrySpinZinnow();
    }

    protected override void OnCreated()
    {
        foreach (var (room, camera) in roomRigs.Zip(cameraRig?.cameras ?? []))
            room.SetCamera(camera);
        _untilGeneratorFlicker = Dice.Range(generatorFlickerRange.X, generatorFlickerRange.Y);
        _untilAgentFlicker = Dice.Range(agentFlickerRange.X, agentFlickerRange.Y);
    }

    protected override void OnFrame()
    {
        if (IsDue(ref _untilGeneratorFlicker, generatorFlickerRange))
            RandomBuiltRoom(first: 1)?.PlayCurveAnimation(HologramAnimationType.HologramFlicker, null);
        if (IsDue(ref _untilAgentFlicker, agentFlickerRange))
            RandomBuiltRoom(first: 0)?.RandomOwnedAgent()?.PlayCurveAnimation(HologramAnimationType.HologramFlicker);
    }

    private static bool IsDue(ref float secondsLeft, Vector2 interval)
    {
        secondsLeft -= Time.Delta;
        if (secondsLeft >= 0)
            return false;

        secondsLeft += Dice.Range(interval.X, interval.Y);
        return true;
    }

    /// <summary>Null if the random slot is empty, so a small building flickers less often.</summary>
    private IdleRoomRig? RandomBuiltRoom(int first) =>
        roomRigs.ElementAtOrDefault(Dice.Range(first, roomRigs.Length)) is { HasBuiltRoom: true } room ? room : null;

    private IdleRoomRig? RoomOf(int generatorIndex) => roomRigs.ElementAtOrDefault(generatorIndex + 1);
}
