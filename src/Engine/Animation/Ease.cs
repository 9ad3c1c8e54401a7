namespace Engine.Animation;

/// <summary>How a change is spread over its time. "In" starts gently, "out" arrives gently.</summary>
public enum Ease
{
    Linear,

    /// <summary>Nothing happens until the time is up.</summary>
    Step,

    // Easing relies on this order: each family has its three kinds side by side.
    InSine, OutSine, InOutSine,
    InQuad, OutQuad, InOutQuad,
    InCubic, OutCubic, InOutCubic,
    InQuart, OutQuart, InOutQuart,
    InQuint, OutQuint, InOutQuint,
    InExpo, OutExpo, InOutExpo,
    InCirc, OutCirc, InOutCirc,
    InBack, OutBack, InOutBack,
    InElastic, OutElastic, InOutElastic,
    InBounce, OutBounce, InOutBounce,
}
