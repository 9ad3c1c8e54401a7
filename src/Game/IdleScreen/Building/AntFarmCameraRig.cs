namespace Game.IdleScreen;

/// <summary>The building's windows, the office's first. Only those of rooms in use are open.</summary>
public sealed class AntFarmCameraRig : SceneLoadedServiceResolver<AntFarmCameraRig>, IDisposable
{
    [Authored] public WindowScissorCamera[] cameras = [];

    public void ShowCameras(int cameraCount)
    {
        for (var index = 0; index < cameras.Length; index++)
            cameras[index].SetShown(index < cameraCount);
    }

    /// <summary>The other windows stay as they are.</summary>
    public void ShowSpecificCamera(int cameraIndex) => cameras.ElementAtOrDefault(cameraIndex)?.SetShown(true);

    public void Dispose() => ShowCameras(0);
}
