using Engine.Assets;
using Engine.Drawing;
using Game.Idle;
using Game.Ui;

namespace Game.IdleScreen;

/// <summary>
/// Shows the backdrop of a set at the hour of the building. For each house of the second round, the backdrop's bundle has another
/// picture, with the name of that house.
/// </summary>
public sealed class WebSpriteForWall : WebSprite
{
    protected override Picture? PictureIn(PictureAddress address, Asset? asset) =>
        ServiceManager.Find<TickworkService>()?.ServerContent?.StageArchetype is { } stage
        && Runtime.Assets.Find<Picture>($"{address.Bundle}/{stage.House}") is { } atThisHour
            ? atThisHour
            : base.PictureIn(address, asset);
}
