/*
 * Builds a group of display effects on a unit from a fixed table and tears it down as one.
 * AddEffects creates each entry at its bone and keeps the result, with looping sounds held beside
 * it; RemoveEffects undoes both. An effect that is removed in between leaves the list through
 * Ended, which raises OnEffectPlayEnd.
 */
namespace Tideward.Battles.Effects;

/// <summary>A set of effects and sounds that stay on a unit's bones until their owner takes them off.</summary>
public sealed class AddEffectsFollowUnit(ShieldEffectDisplayData[] effectIDs)
{
    private readonly List<DisplayEffect> shieldEffects = [];
    private readonly List<BaseAtom> baseAtoms = [];

    /// <summary>An effect of the set has ended by itself.</summary>
    public event Action<DisplayEffect>? OnEffectPlayEnd;

    public int Count => shieldEffects.Count;

    /// <summary>
    /// Judged by the first effect still held; an empty set does not loop.
    /// </summary>
    public bool Loop => shieldEffects is [{ Lasts: true }, ..];

    private Action<DisplayEffect> OnEnded => field ??= Ended;

    public void AddEffects(BaseUnit unit, Action<DisplayEffect, ShieldEffectDisplayData>? onAddEffect = null)
    {
        foreach (var entry in effectIDs)
        {
            if (PrefabData.IsNullOrEmpty(entry.effectID))
            {
                // A sound without an effect has no node to follow.
                Play(entry.soundID, null);
                continue;
            }

            var effect = unit.equipManager.CreateEffectAtBone(new BoneEffectCreation
            {
                effect = { path = entry.effectID, extraSortingOrder = entry.extraSortingOrder },
                boneName = entry.followBoneName,
                followBonePosition = true,
                followDirection = true,
            });
            Keep(effect, entry, onAddEffect);
        }
    }

    public void RemoveEffects(Action<DisplayEffect>? onRemoveEffect = null)
    {
        foreach (var effect in shieldEffects)
        {
            // The listener goes first: a REMOVED raised by DestroySelf would otherwise reach
            // Ended, which changes the list during this loop and reports an end that the owner
            // caused.
            effect.eventDispatcher.RemoveListener(DisplayEffect.REMOVED, OnEnded);
            onRemoveEffect?.Invoke(effect);
            effect.DestroySelf();
        }

        shieldEffects.Clear();
        baseAtoms.ForEach(sound => sound.Stop());
        baseAtoms.Clear();
    }

    private void Keep(DisplayEffect? effect, ShieldEffectDisplayData entry, Action<DisplayEffect, ShieldEffectDisplayData>? added)
    {
        if (effect is null)
            return;
        shieldEffects.Add(effect);
        effect.eventDispatcher.AddListener(DisplayEffect.REMOVED, OnEnded);
        Play(entry.soundID, effect.Node);
        added?.Invoke(effect, entry);
    }

    private void Play(int soundID, Node? follower)
    {
        // Only looping sounds need stopping later, so a sound that plays once is not kept.
        if (soundID > 0 && Game.Play(soundID, follower) is { Loop: true } sound)
            baseAtoms.Add(sound);
    }

    private void Ended(DisplayEffect effect)
    {
        shieldEffects.Remove(effect);
        OnEffectPlayEnd?.Invoke(effect);
    }
}
