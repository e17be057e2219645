namespace Tideward.Battles.Flow;

/// <summary>A plan of waves. Its places count from the position of the script's step that starts it.</summary>
public sealed class ChuguaiData : BaseData
{
    /// <summary>The plan waits until the pilots have passed <see cref="TriggerX"/>.</summary>
    public bool UseTriggerX;

    public int TriggerX;

    /// <summary>
    /// The plan waits for the right edge of the screen, and its enemies stay hidden until that edge reaches them.
    /// </summary>
    public bool RightSideTriggerEach;

    public bool UseCameraLimit;
    public StagePartData.CameraLimit CameraLimit = new();

    /// <summary>After the plan, the camera cannot go back past its left limit.</summary>
    public bool CameraLimitSyncLeft;

    public bool CameraLimitEndUnset = true;
    public List<Monsters> MonstersList = [new()];
    public StagePartData.Condition Condition = StagePartData.Condition.FieldIsClear();

    public int GetTriggerX()
    {
        if (!UseCameraLimit || TriggerX >= CameraLimit.Left)
            return TriggerX;
        Log.Error($"触发位置{TriggerX}不能比镜头左边界{CameraLimit.Left}小");
        return CameraLimit.Left;
    }

    /// <summary>A copy with waves and born points of its own, which a battle may write into.</summary>
    public ChuguaiData Copy()
    {
        var copy = (ChuguaiData)MemberwiseClone();
        copy.MonstersList = MonstersList.ConvertAll(wave => wave.Clone());
        return copy;
    }

    /// <summary>One wave.</summary>
    public sealed class Monsters
    {
        public string Desc = "";
        public float DelaySec;
        public UnitGroupType GroupType;
        public string TeamAI = "";

        /// <summary>Takes the place of each monster's own tree.</summary>
        public string SingleAI = "";

        /// <summary>Which born point leads, counted from 1; 0 for none.</summary>
        public int LeaderId;

        public BornActionType BornAction;
        public bool Activate = true;
        public RelativeMode RelatedType;
        public List<BornPoint> BornPoints = [];
        public StagePartData.Condition Condition = StagePartData.Condition.FieldIsClear();
        public bool UseNextWaveIndex;
        public int NextWaveIndex;
        public int NextWaveIndexTimes = 1;

        /// <summary>Only its leader has to fall: then the others leave.</summary>
        public bool EndsWithLeader => Condition.Conds.Exists(cond => cond is StagePartData.Condition.LeaderDead);

        public Monsters Clone()
        {
            var copy = (Monsters)MemberwiseClone();
            copy.BornPoints = BornPoints.ConvertAll(point => point.Clone());
            return copy;
        }

        public override string ToString() =>
            $"{BornPoints.Count} 个敌人 波结束{Condition}" + (UseNextWaveIndex ? $" 下一波 {NextWaveIndex} {NextWaveIndexTimes} 次" : "");

        /// <summary>One monster of a wave; <see cref="Y"/> is its depth.</summary>
        public sealed class BornPoint
        {
            /// <summary>The life left to its monster. Copies of a born point share it.</summary>
            [NonSerialized] public ProtoBattleMonsterStatus? status;

            /// <summary>Its number among all born points of the running script.</summary>
            [NonSerialized] public int index = -1;

            public float delayTime;
            [RefersTo(typeof(MonsterData))] public int monsterID;
            public int X;
            public int Y;
            public Camp camp = Camp.Evil;
            public BornFacing FaceDirection;
            public DisappearMode DispearOnDead;
            public string SingleAI = "";
            public StartMovieData startMovieData = new();

            public BornPoint Clone() => (BornPoint)MemberwiseClone();
        }
    }
}

/// <summary>Whether the monsters of a wave make an entrance.</summary>
public enum BornActionType
{
    Idle,
    Entrance,
    Default,
}

/// <summary>What the positions of a wave are relative to.</summary>
public enum RelativeMode
{
    Absolute,
    ToPlayer,
    ToTrigger,
    ToScreenLeft,
    ToScreenRight,
    ToCameraLimitLeft,
    ToCameraLimitRight,
}

/// <summary>Where a new monster looks.</summary>
public enum BornFacing
{
    FacePlayer,
    Left,
    Right,
}

/// <summary>Whether a dead monster leaves the field; by default its model decides.</summary>
public enum DisappearMode
{
    Default,
    Yes,
    No,
}
