namespace Engine.Drawing;

/// <summary>Whether a frame waits for the pictures of a graphic to be rasterised.</summary>
internal enum Urgency
{
    Now,

    /// <summary>The picture is so faint that nobody will miss it for a frame or two.</summary>
    Soon,

    /// <summary>The picture is out of view, and only drawn so that it is ready when it comes.</summary>
    Ahead,
}
