namespace Tideward.Battles.Effects;

/// <summary>What a piece of equipment shows and plays when it starts an animation, by the animation's name.</summary>
public sealed class AnimationEffectData
{
    /// <summary>Hides what was registered earlier for the same piece.</summary>
    public bool monopoly;
    public Dictionary<string, EffectsAtBone[]> effectDatas = [];
}

/// <summary>Effects and sounds at one bone of a unit.</summary>
public sealed class EffectsAtBone
{
    public string positionBone = "root";
    public int extraSotingOrder;
    public bool followBoneRotation;
    public bool followDirection;
    public PrefabData[] resourceIDs = [];
    public AnimationSoundData[] soundIDs = [];
}

/// <summary>A sound that goes with an animation or an effect. Times are in seconds.</summary>
public sealed class AnimationSoundData
{
    public float delayTime;
    public float delayStopTime;
    public bool removeWhenAnimationEnd = true;

    [RefersTo(typeof(CriTableData))]
    public int soundID;

    public BaseAtom? Play(Node follower) => soundID > 0 ? Game.Play(soundID, follower, delayTime, delayStopTime) : null;
}

/// <summary>The effects at a unit's bones for one level of a buff.</summary>
public sealed class BoneEffectGroup
{
    public List<EffectsAtBone> effects = [];
}
