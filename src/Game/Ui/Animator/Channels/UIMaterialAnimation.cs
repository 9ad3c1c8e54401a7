/*
 * Serves in two roles: as a state's authored description, which is only read, and as an animator's
 * running set, which is retargeted and applied. Merged builds the running set, with one disabled
 * channel for each property name within a value type. On a change of state
 * PrepareTweenDataForNewState gives the running channels a new start, end and curve, and
 * ApplyAnimation then writes their values to the material. DisableReversingChannels ends those
 * that were only gliding back to rest.
 */
using Engine.Animation;
using Engine.Drawing;

namespace Game.Ui;

/// <summary>The material channels of a state; in an animator, one for each property that any of its states drives.</summary>
public sealed class UIMaterialAnimation
{
    /// <summary>
    /// In an animator's set this goes on with the first state that has material channels and stays
    /// on; from then the channels' own flags decide what is written.
    /// </summary>
    public bool isEnabled;

    [Authored] public MaterialFloatTweenData[] floatTweens = [];
    [Authored] public MaterialColorTweenData[] colorTweens = [];
    [Authored] public MaterialVector4TweenData[] vectorTweens = [];

    /// <summary>Channels at rest for everything that these states drive.</summary>
    public static UIMaterialAnimation Merged(IEnumerable<UIAnimationStateData> states)
    {
        List<MaterialFloatTweenData> floats = [];
        List<MaterialColorTweenData> colors = [];
        List<MaterialVector4TweenData> vectors = [];
        foreach (var state in states.Where(state => state.materialAnimation.isEnabled))
            state.materialAnimation.CopyInto(floats, colors, vectors);
        return new UIMaterialAnimation { floatTweens = [.. floats], colorTweens = [.. colors], vectorTweens = [.. vectors] };
    }

    /// <summary>Adds a channel at rest for each of its properties that the lists do not have yet.</summary>
    public void CopyInto(
        List<MaterialFloatTweenData> floats, List<MaterialColorTweenData> colors, List<MaterialVector4TweenData> vectors)
    {
        // T occurs only in the constraint of AddMissing, from which C# infers nothing, so both
        // type arguments are spelled out.
        AddMissing<MaterialFloatTweenData, float>(floatTweens, floats);
        AddMissing<MaterialColorTweenData, Color>(colorTweens, colors);
        AddMissing<MaterialVector4TweenData, Vector4>(vectorTweens, vectors);
    }

    /// <param name="nextState">Null for the default state.</param>
    public void PrepareTweenDataForNewState(UIAnimationStateData? nextState, MaterialSwapper? swapper, Curve backoff)
    {
        var next = nextState?.materialAnimation is { isEnabled: true } animation ? animation : null;
        if (swapper is null)
        {
            // Without a material, a state that drives none is fine and passes silently; only one
            // that has material channels is reported.
            if (next is not null)
                Log.Error($"UIMaterialAnimation PrepareTweenDataForward swap is null {this}");
            return;
        }

        Retarget(floatTweens, next?.floatTweens ?? [], swapper, backoff);
        Retarget(colorTweens, next?.colorTweens ?? [], swapper, backoff);
        Retarget(vectorTweens, next?.vectorTweens ?? [], swapper, backoff);
        // Not cleared when the next state has no material channels, because the running ones must
        // still be applied on their way back to rest.
        isEnabled |= next is not null;
    }

    public void ApplyAnimation(Material material, float t)
    {
        if (!isEnabled)
            return;

        foreach (var channel in floatTweens)
            channel.Apply(material, t);
        foreach (var channel in colorTweens)
            channel.Apply(material, t);
        foreach (var channel in vectorTweens)
            channel.Apply(material, t);
    }

    /// <summary>Leaves only those channels running that the playing state's <paramref name="animation"/> has.</summary>
    public void DisableReversingChannels(UIMaterialAnimation animation)
    {
        KeepOnly(floatTweens, animation.floatTweens);
        KeepOnly(colorTweens, animation.colorTweens);
        KeepOnly(vectorTweens, animation.vectorTweens);
    }

    public void ValidateMaterialProperties(Material material, object owner)
    {
        Array.ForEach(floatTweens, channel => channel.ValidateMaterialProperty(material, owner));
        Array.ForEach(colorTweens, channel => channel.ValidateMaterialProperty(material, owner));
        Array.ForEach(vectorTweens, channel => channel.ValidateMaterialProperty(material, owner));
    }

    private static void AddMissing<TChannel, T>(TChannel[] channels, List<TChannel> merged)
        where TChannel : AbstractMaterialTweenData<T>, new() where T : struct
    {
        foreach (var name in channels.Select(channel => channel.materialPropertyName))
        {
            // States that drive the same property share one running channel, so a change of state
            // can carry on from its present value.
            if (name != "" && !merged.Exists(known => known.materialPropertyName == name))
                merged.Add(new TChannel { materialPropertyName = name });
        }
    }

    private static void Retarget<T>(
        AbstractMaterialTweenData<T>[] running, AbstractMaterialTweenData<T>[] next, MaterialSwapper swapper, Curve backoff)
        where T : struct
    {
        foreach (var channel in running)
        {
            // Read from the shared material, since the copy already holds animated values.
            var rest = channel.Current(swapper.OriginalMaterial);
            var goal = Counterpart(channel, next);
            // With rest 0 and the copy now at 0.6, a next state that ends at 1 gives 0.6 to 1 on
            // its own curve; one without this property gives 0.6 to 0 on the backoff curve.
            channel.start = channel.isEnabled ? channel.Current(swapper.UniqueMaterial) : rest;
            channel.end = goal?.end ?? rest;
            channel.curve = goal?.curve ?? backoff;
            // A running channel without a goal stays on to glide back, and one at rest without a
            // goal stays off.
            channel.isEnabled |= goal is not null;
        }
    }

    private static void KeepOnly<T>(AbstractMaterialTweenData<T>[] running, AbstractMaterialTweenData<T>[] kept) where T : struct
    {
        // This only switches channels off. The copy keeps the last value written, so the end
        // position must be applied before this call for a channel to stop exactly at rest.
        foreach (var channel in running)
            channel.isEnabled &= Counterpart(channel, kept) is not null;
    }

    private static AbstractMaterialTweenData<T>? Counterpart<T>(
        AbstractMaterialTweenData<T> channel, AbstractMaterialTweenData<T>[] others) where T : struct
    {
        foreach (var other in others)
        {
            if (other.materialPropertyName == channel.materialPropertyName)
                return other;
        }
        return null;
    }
}
