namespace Tideward.Battles.Skills;

/// <summary>The looks, shakes and sound that an event of an animation sets off at a bone.</summary>
public sealed class EffectDatasByEvent
{
    public string eventName = "";
    public string boneName = "";
    public bool followBone;
    public bool followBoneRotation;
    public bool followDirection;
    public int extraSortingOrder;
    public PrefabData[] resourceIDs = [];
    public int[] screenShakeIDs = [];
    public AnimationSoundData? soundID;
}

/// <summary>A look that goes with a monster's death.</summary>
public sealed class DeadEffectData
{
    public float delayTime = 3;
    public string positionBone = "";
    public bool followBone;
    public bool removeOnUnitDisappear;
    public PrefabData[] resourceIDs = [];
    [RefersTo(typeof(CriTableData))] public int soundID;
}
