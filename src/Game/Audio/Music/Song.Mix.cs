namespace Game.Audio;

public sealed partial class Song
{
    /// <summary>A volume from 0 to 1 for each stem.</summary>
    [Authored]
    public sealed class Mix(string name, float drone, float tension, float rythmic, float melody)
    {
        public string name = name;
        public float drone = drone, tension = tension, rythmic = rythmic, melody = melody;

        public Mix() : this("", 1, 1, 1, 1) { }

        /// <summary>Goes the part <paramref name="r"/> of the way to the other mix.</summary>
        public void Blend(Mix m, float r)
        {
            r = Math.Clamp(r, 0, 1);
            drone = float.Lerp(drone, m.drone, r);
            tension = float.Lerp(tension, m.tension, r);
            rythmic = float.Lerp(rythmic, m.rythmic, r);
            melody = float.Lerp(melody, m.melody, r);
        }
    }
}
