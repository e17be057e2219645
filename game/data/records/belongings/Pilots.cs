using ProtoBuf;

namespace Tideward.Data;

/// <summary>A pilot owned by the player. <c>Id</c> is the pilot's row id in the pilot table.</summary>
[ProtoContract]
public sealed class ProtoGirl : ProtoBase, IStoredRecord
{
    /// <summary>How many skills for the mobile base are in use at once. The others wait until they are chosen.</summary>
    public const int BaseSkillsInUse = 4;

    public static string TableName => "girl";

    [ProtoMember(1)] public int Id { get; set; }
    [ProtoMember(3)] public string WidgetGroupId { get; set; } = "";
    [ProtoMember(4)] public int Level { get; set; }
    [ProtoMember(5)] public int Exp { get; set; }
    [ProtoMember(6)] public int StarLevel { get; set; }

    /// <summary>Level by skill array id; a missing id is not learned.</summary>
    [ProtoMember(7)] public Dictionary<int, int> SkillLeveList { get; set; } = [];

    [ProtoMember(10)] public int CurrentSKinId { get; set; }
    [ProtoMember(12)] public List<int> Skins { get; set; } = [];
    [ProtoMember(13)] public long CreateTime { get; set; }
    [ProtoMember(14)] public int GoodwillExp { get; set; }
    [ProtoMember(15)] public int GoodwillLevel { get; set; }
    [ProtoMember(16)] public bool Wedding { get; set; }
    [ProtoMember(17)] public int RoomPos { get; set; }
    [ProtoMember(18)] public int Energy { get; set; }
    [ProtoMember(19)] public Dictionary<int, GirlNature> NatureDic { get; set; } = [];

    /// <summary>Skills for the mobile base, not for battle.</summary>
    [ProtoMember(20)] public List<int> UsedSkillIDs { get; set; } = [];

    [ProtoMember(21)] public List<int> UnusedSkillIDs { get; set; } = [];
    [ProtoMember(22)] public bool ActiveBirth { get; set; }
    [ProtoMember(23)] public int BirthdayPresentGetYear { get; set; }
    [ProtoMember(24)] public int TouchSoundID { get; set; }
    [ProtoMember(25)] public bool GetWeddingDress { get; set; }
    [ProtoMember(26)] public int TalentLayer { get; set; }
    [ProtoMember(27)] public List<int> TalentID { get; set; } = [];

    /// <summary>Whether she has learned that skill for the mobile base, in use or not.</summary>
    public bool KnowsBaseSkill(int skill) => UsedSkillIDs.Contains(skill) || UnusedSkillIDs.Contains(skill);

    /// <summary>The pilot at another level and star, to see what that would make of her. The lists stay shared.</summary>
    public ProtoGirl Grown(int level, int starLevel)
    {
        var grown = (ProtoGirl)MemberwiseClone();
        (grown.Level, grown.StarLevel) = (level, starLevel);
        return grown;
    }

    /// <summary>The pilot in another mecha, to see what she would make of it.</summary>
    public ProtoGirl Driving(string mecha)
    {
        var driver = (ProtoGirl)MemberwiseClone();
        driver.WidgetGroupId = mecha;
        return driver;
    }
}

/// <summary>One logistics nature of a pilot in the mobile base: attribute id, level and experience.</summary>
[ProtoContract]
public sealed class GirlNature
{
    [ProtoMember(1)] public int AttrId { get; set; }
    [ProtoMember(2)] public int AttrLvl { get; set; }
    [ProtoMember(3)] public int AttrExp { get; set; }
}

/// <summary>A pilot's level and experience (values of <c>ProtoExpeditionMission.WidgetGroups</c>).</summary>
[ProtoContract]
public sealed class ProtoGirlLevelInfo
{
    [ProtoMember(1)] public int Level { get; set; }
    [ProtoMember(2)] public int Exp { get; set; }
}
