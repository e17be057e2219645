namespace Tideward.Battles.Weapons;

/// <summary>What a piece of equipment is in battle: its template, its layers and the components that drive it.</summary>
public class EquipData : BaseData
{
    [AssetName] public string prefab = "";
    public EquipMovieChannel movieChannel;
    public PrefabData? shieldBoomEff;
    [RefersTo(typeof(MovieClipData))] public int[] clips = [];
    public List<EquipComponentData> components = [];
    public EffectDatasByEvent[] eventEffectDatas = [];

    /// <summary>Of a piece that shoots: action skills that run while the player holds the trigger.</summary>
    [RefersTo(typeof(SkillEffectData))] public int[] skills = [];

    public virtual EquipPartType type => EquipPartType.None;

    public T? GetComponent<T>() where T : EquipComponentData => components.OfType<T>().FirstOrDefault();
}

/// <summary>A weapon. Its first component is its attack.</summary>
public sealed class EquipArmData : EquipData
{
    /// <summary>Stretches the reload animations: 2 takes twice as long.</summary>
    public float reloadTimeRatio = 1;

    /// <summary>Seconds that the empty weapon clicks before its magazine comes out.</summary>
    public float dumbFireTime;

    public float bulletResistance;
    public RangeData? rangeData;
    public bool autoAim;
    public bool dontLockAimAngle;
    public bool releaseToAttack;

    /// <summary>Seconds for which an automatic pilot keeps firing after her target has left.</summary>
    public float stopFireTime;

    public string weaponAI = "AI_角色默认";
    public string? weaponPVPAI;

    public EquipArmData() => clips = [ClipRows.OutArm];

    public override EquipPartType type => EquipPartType.Arm;

    /// <summary>The first bullet that it fires.</summary>
    public BulletData? GetBulletData() =>
        components is [AttackComData attack, ..] ? DatasManager.Get<BulletData>(attack.fireData.FirstBulletID) : null;
}

/// <summary>A pair of legs. Its first component is its move.</summary>
public sealed class EquipLegData : EquipData
{
    /// <summary>The unit's hit area follows the animated figure.</summary>
    public bool UseSpineArea;

    public HurtProtectData hurtProtectData = new();

    public EquipLegData()
    {
        clips = [ClipRows.OutLeg, ClipRows.InLeg];
        components = [new MoveComData { MoveSpeed = 12, RunSpeed = 20, MoveBackSpeed = 6 }];
    }

    public override EquipPartType type => EquipPartType.Leg;
}

/// <summary>A chest armour, which holds the cockpit.</summary>
public sealed class EquipBodyData : EquipData
{
    public float bulletResistance = 1;

    public EquipBodyData() => clips = [ClipRows.Body, ClipRows.BodyBack];

    public override EquipPartType type => EquipPartType.Body;
}

/// <summary>A back mount. With an attack component it is a second weapon.</summary>
public sealed class EquipBagData : EquipData
{
    public EquipBagData() => clips = [ClipRows.Bag];

    public override EquipPartType type => EquipPartType.Bag;
}

/// <summary>The pilot's figure in the cockpit.</summary>
public sealed class EquipPilotData : EquipData
{
    public EquipPilotData() => clips = [ClipRows.Pilot];

    public override EquipPartType type => EquipPartType.Pilot;
}

/// <summary>The <see cref="MovieClipData"/> rows that pieces have unless they name others.</summary>
public static class ClipRows
{
    public const int OutLeg = 890100001;
    public const int InLeg = 890100002;
    public const int Body = 890100003;
    public const int Bag = 890100005;
    public const int OutArm = 890100006;
    public const int BodyBack = 890100008;
    public const int Pilot = 890100009;
}
