/*
 * Defines the steps that fill the Nodes list of a stage script, as plain data. Each class hands
 * its fixed NodeType to the Node constructor and adds its own settings, so a new kind of step
 * needs both an enum member and a class that passes it on. Apart from MovedBy, the methods only
 * build one-line summaries, and the one for Monsters looks its plan up in the data tables.
 * Condition is a Node as well, and ChuguaiData uses CameraLimit for its wave plans, so a change to
 * either reaches beyond the script's own list.
 */
namespace Tideward.Battles.Flow;

// The steps of a script; content/tables/battles/README.md says what each does. The class of a step decides its type.
public sealed partial class StagePartData
{
    /// <summary>
    /// The values count up from 0 in this order, so a member inserted in the middle shifts the
    /// number of each one after it.
    /// </summary>
    public enum NodeType
    {
        Delay,
        PositionTrigger,
        START,
        Music,
        Sound,
        CameraPosition,
        CameraLimitArea,
        PlayerBorn,
        Uncontrollable,
        Controllable,
        PlayersControllable,
        PlayersUncontrollable,
        Story,
        SpawnMonsters,
        StopSpawning,
        RemoveGroup,
        RemoveProgressBar,
        ActivateAllMonsters,
        BattleGuide,
        Condition,
        CallMethod,
        OpenCameraLimit,
        ShowBossHead,
        ReachDestination,
        Win,
        BossWarning,
        KillAllMonsters,
        BattleStartText,
    }

    /// <summary>
    /// Inside StagePartData this class hides the scene's Node, the type that IScriptTarget exposes.
    /// </summary>
    public abstract class Node(NodeType type)
    {
        public bool Enabled = true;
        public string Desc = "";

        public NodeType Type => type;

        /// <summary>
        /// The fallback for steps without a text of their own: it gives the enum member's name, not
        /// the class's, so PlayReadyAni reads "BattleStartText".
        /// </summary>
        public override string ToString() => type.ToString();
    }

    public sealed class Delay() : Node(NodeType.Delay)
    {
        public float Sec = 1;

        public override string ToString() => $"延时 {Sec} 秒";
    }

    public sealed class XTrigger() : Node(NodeType.PositionTrigger)
    {
        /// <summary>
        /// The bound is inclusive. RightSide decides what is measured against it: the right edge of
        /// the screen if true, else the pilot.
        /// </summary>
        public int X;
        public bool RightSide;

        public override string ToString() => $"{(RightSide ? "屏幕右边界" : "主角")}位置 >= {X}";
    }

    public sealed class Start() : Node(NodeType.START)
    {
        public override string ToString() => "显示START效果";
    }

    public sealed class Music() : Node(NodeType.Music)
    {
        [RefersTo(typeof(CriTableData))] public int MusicId;

        public override string ToString() => $"播放音乐 {MusicId}";
    }

    public sealed class Sound() : Node(NodeType.Sound)
    {
        [RefersTo(typeof(CriTableData))] public int SoundId;
    }

    public sealed class CameraPos() : Node(NodeType.CameraPosition)
    {
        public int X;

        public override string ToString() => $"镜头定位 {X}";
    }

    public sealed class CameraLimit() : Node(NodeType.CameraLimitArea)
    {
        public int Left = -100;
        public int Right = 100;
        public FixAction fixAction;
        public float fixActionAniamtionTime = 0.8f;

        public enum FixAction
        {
            None,
            LeftEdge,
            RightEdge,
        }

        /// <summary>
        /// Builds a new step and leaves this one as it was, so a limit held in table data is not
        /// altered. Both edges shift alike and the width stays: -100 to 100 moved by 40 becomes -60
        /// to 140. Enabled and Desc are not carried over and take their defaults; a field added to
        /// this class has to be added here too.
        /// </summary>
        public CameraLimit MovedBy(int x) =>
            new() { Left = Left + x, Right = Right + x, fixAction = fixAction, fixActionAniamtionTime = fixActionAniamtionTime };

        /// <summary>
        /// The duration appears only together with a forced edge, since it has no part in the text
        /// when fixAction is None.
        /// </summary>
        public override string ToString() =>
            $"镜头限制 左 {Left}；右 {Right}" + (fixAction == FixAction.None ? "" : $" 强制{fixAction}{fixActionAniamtionTime}秒");
    }

    public sealed class PlayerBorn() : Node(NodeType.PlayerBorn)
    {
        public int X;
        public int Y;

        public override string ToString() => $"玩家出生点 {X},{Y}";
    }

    public sealed class Resume() : Node(NodeType.PlayersControllable);

    public sealed class Pause() : Node(NodeType.PlayersUncontrollable)
    {
        public bool invincible = true;
    }

    public sealed class Plots() : Node(NodeType.Story)
    {
        public List<PlotData> PlotDatas = [];

        public override string ToString() => $"{PlotDatas.Count} 个剧情";
    }

    public sealed class Monsters() : Node(NodeType.SpawnMonsters)
    {
        /// <summary>
        /// The origin for the places in the plan, which are counted from here.
        /// </summary>
        public Pos pos = new();
        [RefersTo(typeof(ChuguaiData))] public int ChuguaiID;

        /// <summary>
        /// An ID below 1, as in a new step, means no plan and skips the lookup. An ID that the
        /// table lacks yields a text naming it, so a summary can be printed even for a broken
        /// reference.
        /// </summary>
        public override string ToString() => ChuguaiID < 1 ? "木有怪！"
            : DatasManager.TryGet1<ChuguaiData>(ChuguaiID) is { } plan
                ? $"出怪：{plan.ID}.{plan.Name} ({pos.X}, {pos.Y}) 组结束{plan.Condition}"
                : $"找不到出怪ID：{ChuguaiID}";
    }

    public sealed class StopMonsters() : Node(NodeType.StopSpawning)
    {
        public int Index;

        public override string ToString() => $"停止出怪 {Index}";
    }

    public sealed class RemoveMonsters() : Node(NodeType.RemoveGroup)
    {
        public int Index;

        public override string ToString() => $"移除组 {Index}";
    }

    public sealed class ActivateAllMonsters() : Node(NodeType.ActivateAllMonsters);

    public sealed class BattleGuide() : Node(NodeType.BattleGuide)
    {
        public GuidepType guideType;
        public string text = "";

        /// <summary>Said in its place to a player with a gamepad, if the text names keys.</summary>
        public string padText = "";

        [RefersTo(typeof(CriTableData))] public int audio;
        /// <summary>
        /// Starts out true, so a Dodge step has to set it to false explicitly.
        /// </summary>
        public bool stopTime = true;
        public string param = "";

        public enum GuidepType
        {
            Joystick,
            MainWeapon,
            Skill,
            SkillDrag,
            MainWeaponDragLeft,
            MainWeaponDragRight,
            StartSwitch,
            ChooseSwitchTarget,
            QueueButton,

            /// <summary>Advice for a few seconds of the fight; it goes with <c>stopTime=false</c>.</summary>
            Dodge,
        }

        public override string ToString() => $"战斗引导（{guideType}）";
    }

    public sealed class CallMethod() : Node(NodeType.CallMethod)
    {
        /// <summary>
        /// Matched with the name of the node that carries an IScriptTarget; MethodName is then for
        /// its TryCall to recognise.
        /// </summary>
        public string TargetName = "目标名";
        public string MethodName = "方法名";

        public override string ToString() => $"{TargetName}.{MethodName}()";
    }

    public sealed class OpenCameraLimit() : Node(NodeType.OpenCameraLimit);

    public sealed class ShowBossHead() : Node(NodeType.ShowBossHead)
    {
        public int Index;

        public override string ToString() => $"显示Boss头像 {Index}";
    }

    public sealed class Targets() : Node(NodeType.ReachDestination)
    {
        public int RoleId;
        public Target target = new();

        public override string ToString() => $"{RoleId} 到达目标 {target}";
    }

    public sealed class Win() : Node(NodeType.Win);

    public sealed class BossWarning() : Node(NodeType.BossWarning);

    public sealed class KIllAllMonsters() : Node(NodeType.KillAllMonsters);

    public sealed class PlayReadyAni() : Node(NodeType.BattleStartText);
}
