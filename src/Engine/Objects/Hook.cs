namespace Engine;

/// <summary>The callbacks of a <see cref="Component"/>, by name.</summary>
internal enum Hook
{
    Frame,
    LateFrame,
    FixedStep,
    Created,
    Enabled,
    FirstFrame,
    Disabled,
    Destroyed,
    Resized,
    ParentChanged,
    ChildrenChanged,
    GroupChanged,
    Paused,
    Resumed,
    Quit,
}
