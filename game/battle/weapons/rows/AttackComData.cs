namespace Tideward.Battles.Weapons;

/// <summary>The attack of a weapon or a monster: which bullets leave it, how they spread and how it kicks.</summary>
public class AttackComData : EquipComponentData
{
    /// <summary>The pilot's face while this weapon shoots; 0 leaves it.</summary>
    public int expressionType = 1;

    public int PowerLevel = 1;

    /// <summary>The armour break of bullets that are fired for a skill.</summary>
    public int AntitankPower = 1;

    public float BulletRandomY;

    /// <summary>The full width of the spread, in degrees.</summary>
    public float RandomRotate;

    public bool BulletFollowBoneRotate;

    /// <summary>Bullets per use, when an action tree fires a back mount.</summary>
    public int BulletNum = int.MaxValue;

    /// <summary>How the bullets of one burst share its power.</summary>
    public List<float> powerRatioList = [];

    public EquipStateLength[] StateLengths = [];
    public FireDataStruct fireData = new();
    public BeatMoveBackStruct Recoil;
    public EffectDatasByEvent? ShellData;
    public EffectDatasByEvent? ClipData;

    /// <summary>Scales the skill power that its hits earn.</summary>
    public float getPowerRatio = 1;

    public override Type? scriptType => typeof(BaseShootFSM);

    /// <summary>The copy shares its arrays and lists with this one.</summary>
    public AttackComData Copy() => (AttackComData)MemberwiseClone();

    public float GetStateLength(EquipStates state) => Array.Find(StateLengths, entry => entry.state == state).length;
}

/// <summary>The bullets of one fire event.</summary>
public struct FireDataStruct()
{
    /// <summary>Each event fires one random entry instead of all.</summary>
    public bool randomBullet;

    public BulletDataInAttackCom[] bulletDatas = [];

    public readonly int FirstBulletID => bulletDatas?.FirstOrDefault(entry => entry.ID != 0)?.ID ?? 0;
}

/// <summary>One bullet of a fire event, with its muzzle effects.</summary>
public sealed class BulletDataInAttackCom
{
    [RefersTo(typeof(BulletData))] public int ID;

    /// <summary>Whether it only flies and shows, and hurts nobody.</summary>
    public bool isFake;

    public float range = 50;
    public int segmentNumber;
    public float attackInterval;
    public float attackDuration;

    /// <summary>With segments, the ground spark of the bullet hurts those who stand in its box.</summary>
    public BulletDamageActionData? explodeOnGroundData;

    public bool followBone;
    public bool effectFollowBone;
    public bool effectFollowBoneRotation = true;
    public int extraSortingOrder;
    public PrefabData[] fireEffectIDs = [];
}
