namespace Game.Live;

/// <summary>The opposing force: the roster of enemies that waves choose from by rating.</summary>
public sealed class OpForConfig : DataAsset
{
    [Authored(Required = true)] public EnemyConfig[] enemies = [];

    /// <summary>The first enemy with this rating, or else the first of the roster.</summary>
    public EnemyConfig Find(int classRating) => Array.Find(enemies, enemy => enemy.classRating == classRating) ?? enemies[0];

    protected override void OnLoaded()
    {
        if (enemies.Length == 0)
            throw new FormatException("Expected at least one enemy.");
    }
}
