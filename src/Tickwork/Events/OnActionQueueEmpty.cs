namespace Tickwork;

/// <summary>Told whenever a queueing bus has delivered its last waiting event.</summary>
public delegate void OnActionQueueEmpty();
