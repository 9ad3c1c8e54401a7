using System.Collections;

namespace Game.Ui;

/// <summary>
/// Bounds a piece of work to once a frame. The first request is met at once; all later ones of that frame, together in the next.
/// </summary>
internal sealed class OncePerFrame(Action work)
{
    private const string RoutineKey = "once_per_frame";

    private int _lastFrame = -1;
    private bool _isDue;

    public void Request()
    {
        if (_lastFrame != Time.Frame)
        {
            RunNow();
        }
        else if (!_isDue)
        {
            _isDue = true;
            ServiceManager.Resolve<CoroutineService>().StartNew(RoutineKey, CatchUp());
        }
    }

    public void RunNow()
    {
        (_lastFrame, _isDue) = (Time.Frame, false);
        work();
    }

    private IEnumerator CatchUp()
    {
        yield return null;
        if (_isDue)
            RunNow();
    }
}
