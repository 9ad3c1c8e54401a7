using Engine;

namespace Game.Ui;

/// <summary>Stand-in: the loader of panels from content bundles. It loads none.</summary>
public sealed class AsyncPanelLoader : Component;
