using Engine.Drawing;
using Game.Idle;

namespace Game.IdleScreen;

/// <summary>
/// An image of a part of the building that differs from stage to stage, such as its roof. Every house is a sheet of the bundle
/// "building", and all sheets have the same symbols.
/// </summary>
public sealed class HousePiece : Component
{
    /// <summary>The part of a symbol's name that stands for the stage's sky, such as "night" or "evening".</summary>
    private const string View = "view";

    [Authored] private string _symbol = "";

    /// <summary>
    /// The bundle of a room whose picture this is, in place of a piece of the house. It has another one for each sky but the
    /// night's, or for each house that has such a sky.
    /// </summary>
    [Authored] private string _room = "";

    /// <summary>Gives every piece below <paramref name="root"/>, shown or not, the picture that it has in this stage.</summary>
    public static void ShowAll(SceneObject root, StageArchetype? stage)
    {
        if (stage is null)
            return;

        foreach (var piece in root.GetAllInChildren<HousePiece>(includeInactive: true))
        {
            if (piece._room.Length > 0)
            {
                piece.Owner.Get<LayeredImage>()?.Picture = PictureOf(piece._room, stage);
                continue;
            }

            var symbol = piece._symbol.Replace(View, stage.Sky);
            piece.Owner.Get<Image>()?.Picture = Runtime.Assets.Load<Picture>($"building/{stage.House}#{symbol}");
        }
    }

    private static Picture PictureOf(string room, StageArchetype stage) =>
        Runtime.Assets.Find<Picture>($"{room}/{stage.House}")
        ?? Runtime.Assets.Load<Picture>($"{room}/{(stage.Sky == "night" ? "picture" : stage.Sky)}");
}
