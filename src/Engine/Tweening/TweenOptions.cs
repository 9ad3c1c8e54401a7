using Engine.Animation;

namespace Engine.Tweening;

/// <summary>What can be said of a tween as it is made. Each answers with the tween, so that they read as one sentence.</summary>
public static class TweenOptions
{
    extension<T>(T tween) where T : Tween
    {
        public T Eased(Ease ease)
        {
            tween.Ease = ease;
            return tween;
        }

        public T After(float seconds)
        {
            tween.Delay = seconds.Within(0);
            return tween;
        }

        /// <summary>Repeats it so many times in all, each from the start.</summary>
        public T Looped(int times = Tween.Endless)
        {
            tween.Loops = Math.Max(1, times);
            return tween;
        }

        /// <summary>Plays it there and back again; each way counts as one time.</summary>
        public T Yoyo(int times = Tween.Endless)
        {
            tween.IsYoyo = true;
            return tween.Looped(times);
        }

        public T InRealTime()
        {
            tween.IsRealTime = true;
            return tween;
        }

        /// <summary>
        /// Any object will do. With a scene object, a transform or a component, the tween ends when that is destroyed.
        /// </summary>
        public T For(object target)
        {
            tween.Aim(target);
            return tween;
        }

        public T WhenDone(Action handler)
        {
            tween.Completed += handler;
            return tween;
        }

        public T WhenMoved(Action handler)
        {
            tween.Moved += handler;
            return tween;
        }
    }
}
