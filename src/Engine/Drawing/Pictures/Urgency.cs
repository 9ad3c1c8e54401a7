namespace Engine.Drawing;

/// <summary>Whether a frame waits for the pictures of a graphic to be rasterised.</summary>
internal enum Urgency
{
    Now,

    /// <summary>It is so faint that nobody will miss it for a frame or two.</summary>
    Soon,

    /// <summary>It is out of view, and only drawn so that its pictures are ready when it comes.</summary>
    Ahead,
}
