/*
 * Ties display effects and sounds to the animation that each piece of equipment is playing.
 * UpdateEquips makes one Piece for each equip and subscribes it to ANIMATION_CHANGE; a change ends
 * what the piece was showing and then shows the entries registered for the new name. Registration
 * must follow UpdateEquips, because the data is stored in the piece and goes with it when the
 * pieces are replaced.
 */
namespace Tideward.Battles.Effects;

/// <summary>Shows the effects and plays the sounds that belong to the animations of a unit's pieces, while these play.</summary>
public sealed class AnimationEffectManager
{
    private readonly EquipManager equipManager;
    private readonly List<Piece> pieces = [];
    private bool enabled = true;

    public AnimationEffectManager(EquipManager equipManager) => this.equipManager = equipManager;

    /// <summary>Forgets all that was registered.</summary>
    public void UpdateEquips(IEnumerable<UnitEquip> equips)
    {
        // The old pieces must end their effects while they are still listed. Passing false also
        // switches showing back on after a call that disabled it.
        ClearAllEffects(false);
        foreach (var piece in pieces)
            piece.Equip.eventDispatcher.RemoveListener(UnitEquipEvent.ANIMATION_CHANGE, piece.Change);
        pieces.Clear();
        pieces.AddRange(equips.Select(equip => new Piece(this, equip)));
        foreach (var piece in pieces)
            piece.Equip.eventDispatcher.AddListener(UnitEquipEvent.ANIMATION_CHANGE, piece.Change);
    }

    /// <summary>
    /// An equip without a piece is ignored. New data shows from the next animation change, not
    /// during the present animation.
    /// </summary>
    public void AddAnimationEffectData(UnitEquip? equip, AnimationEffectData? data)
    {
        if (data is not null)
            pieces.Find(piece => piece.Equip == equip)?.Registered.Add(data);
    }

    public void RemoveAnimationEffectData(UnitEquip? equip, AnimationEffectData? data)
    {
        if (data is not null)
            pieces.Find(piece => piece.Equip == equip)?.Registered.Remove(data);
    }

    /// <summary>With <paramref name="disabled"/>, later animations show nothing either.</summary>
    public void ClearAllEffects(bool disabled = false)
    {
        enabled = !disabled;
        foreach (var piece in pieces)
            piece.End();
    }

    private sealed class Piece
    {
        private readonly AnimationEffectManager manager;
        private readonly List<DisplayEffect> effects = [];
        private readonly List<BaseAtom> sounds = [];
        /// <summary>
        /// Kept in a field because RemoveListener needs the same delegate that was added.
        /// </summary>
        private readonly Action<DisplayEffect> forgetEffect;
        private readonly Action<DisplayEffect?> keep;
        /// <summary>
        /// The callback receives only null when no effect was made, so the log takes the template
        /// from here.
        /// </summary>
        private PrefabData? lastAsked;

        public Piece(AnimationEffectManager manager, UnitEquip equip)
        {
            this.manager = manager;
            Equip = equip;
            forgetEffect = effect => effects.Remove(effect);
            keep = Keep;
        }

        public UnitEquip Equip { get; }

        public List<AnimationEffectData> Registered { get; } = [];

        public void Change(UnitEquipEvent change)
        {
            // Ending comes before the checks, so a change to an empty name, or one while disabled,
            // still clears the last animation's effects.
            End();
            if (!manager.enabled || string.IsNullOrEmpty(change.animationName))
                return;
            // Runs from the newest registration to the oldest. With A, B and C registered in that
            // order and monopoly set on B, C and B show and A does not; B blocks A even if it has
            // nothing for this animation.
            for (var i = Registered.Count - 1; i >= 0; i--)
            {
                foreach (var entry in Registered[i].effectDatas.GetValueOrDefault(change.animationName) ?? [])
                    Show(entry);
                if (Registered[i].monopoly)
                    break;
            }
        }

        public void End()
        {
            foreach (var effect in effects)
            {
                // Without this, a REMOVED raised during DestroySelf would take the effect out of
                // the list being walked.
                effect.eventDispatcher.RemoveListener(DisplayEffect.REMOVED, forgetEffect);
                effect.DestroySelf(true);
            }

            effects.Clear();
            foreach (var sound in sounds)
                sound.Stop();
            sounds.Clear();
        }

        private void Show(EffectsAtBone entry)
        {
            foreach (var template in entry.resourceIDs)
            {
                lastAsked = template;
                manager.equipManager.CreateEffectAtBone(new BoneEffectCreation
                {
                    effect = { path = template, extraSortingOrder = entry.extraSotingOrder, callBack = keep },
                    boneName = entry.positionBone,
                    followBonePosition = true,
                    followBoneRotation = entry.followBoneRotation,
                    followDirection = true,
                });
            }

            foreach (var sound in entry.soundIDs)
            {
                // A sound not marked for removal is left out of the list, so End does not stop it.
                if (sound.Play(Equip.Node) is { } playing && sound.removeWhenAnimationEnd)
                    sounds.Add(playing);
            }
        }

        private void Keep(DisplayEffect? effect)
        {
            if (effect is null)
            {
                Log.Error($"{manager.equipManager.unit}没有加载到特效：{lastAsked}");
                return;
            }

            effects.Add(effect);
            effect.eventDispatcher.AddListener(DisplayEffect.REMOVED, forgetEffect);
        }
    }
}
