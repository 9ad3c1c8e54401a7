using Engine;

namespace Game.Ui;

/// <summary>Stand-in: hands Escape and Tab to the panels. It listens to no key.</summary>
public sealed class UIKeyInputHandler : Component;
