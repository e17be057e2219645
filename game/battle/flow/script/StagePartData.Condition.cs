namespace Tideward.Battles.Flow;

public sealed partial class StagePartData
{
    /// <summary>What a script, a plan or a wave waits for: any of its terms, or all. Without terms it holds at once.</summary>
    public sealed class Condition() : Node(NodeType.Condition)
    {
        public bool isOr = true;
        public List<Cond> Conds = [];

        public enum CondType
        {
            RemainingMonsters,
            SpawnedCount,
            Time,
            LeaderDead,
            MonstersDead,
            MonsterHPBelow,
            Casting,
        }

        public static Condition FieldIsClear() => new() { Conds = [new Rest()] };

        public override string ToString() => "条件 " + (Conds.Count == 0 ? "无" : string.Join(isOr ? " 或 " : " 与 ", Conds));

        public abstract class Cond(CondType type)
        {
            public CondType Type => type;

            public override string ToString() => type.ToString();
        }

        public sealed class Rest() : Cond(CondType.RemainingMonsters)
        {
            public int Num;

            public override string ToString() => $"{Type} <= {Num} 个";
        }

        public sealed class Nums() : Cond(CondType.SpawnedCount)
        {
            public int Num;

            public override string ToString() => $"{Type} >= {Num} 个";
        }

        public sealed class Time() : Cond(CondType.Time)
        {
            public float Sec;

            public override string ToString() => $"{Type} >= {Sec} 秒";
        }

        public sealed class LeaderDead() : Cond(CondType.LeaderDead);

        public sealed class MonstersDead() : Cond(CondType.MonstersDead)
        {
            public List<int> Indexs = [0];

            public override string ToString() => $"{Type} {string.Join(", ", Indexs)}";
        }

        public sealed class MonsterHPRatioLessThen() : Cond(CondType.MonsterHPBelow)
        {
            public float hpRatio = 0.5f;
            public List<int> Indexs = [0];

            public override string ToString() => $"{Type} {hpRatio}{string.Join(", ", Indexs)}";
        }

        /// <summary>
        /// One of these monsters is in the middle of a skill, so that a line about the skill comes while it can be seen.
        /// </summary>
        public sealed class Casting() : Cond(CondType.Casting)
        {
            /// <summary>The skill's place among those of the monster, from 0.</summary>
            public int Skill;

            /// <summary>How long it has been at it. Marked ground needs a moment to show.</summary>
            public float Sec = 0.35f;

            public List<int> Indexs = [0];

            public override string ToString() => $"{Type} {Skill} {string.Join(", ", Indexs)}";
        }
    }
}
