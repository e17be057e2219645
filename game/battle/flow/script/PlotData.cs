namespace Tideward.Battles.Flow;

/// <summary>One step of a story inside a battle. Its class says what it does.</summary>
public abstract class PlotData
{
    public sealed class Delay : PlotData
    {
        public float Duration = 1;
    }

    public sealed class PlotDialog : PlotData
    {
        [RefersTo(typeof(DialogActionDatas))] public int ID;

        /// <summary>In a stage that has been won before, the story ends here.</summary>
        public bool onlyOnce;

        public DialogActionDatas? Script => DatasManager.Get<DialogActionDatas>(ID);
    }

    public sealed class PlotCameraMove : PlotData
    {
        public enum Kind
        {
            CameraMove = 3,
            CameraBack,
            CameraLock,
        }

        public Kind PlotType = Kind.CameraMove;
        public float Duration = 1;

        /// <summary>Whom a lock follows: a monster's id, or 0 for the player's pilot.</summary>
        public int RoleId;

        /// <summary>The point to look at; for a lock, the camera's offset.</summary>
        public Vector3 Position;

        public float NearDistance = 20;
    }

    public sealed class CreateAction : PlotData
    {
        public string createName = "";

        /// <summary>Zero keeps the template's own position.</summary>
        public Vector3 pos;

        public string key = "";
    }

    /// <summary>Units act, one after another.</summary>
    public sealed class PlotRoleActions : PlotData
    {
        public List<Role> roles = [];

        public sealed class Role
        {
            /// <summary>A monster's id, or 0 for the player's pilot.</summary>
            public int RoleId;

            public List<Action> actions = [];
        }

        public abstract class Action;

        public sealed class Move : Action
        {
            public string AnimationName = "move";

            /// <summary>0 keeps the unit's own.</summary>
            public float MoveSpeed;

            public Vector3 Position;
        }

        /// <summary>Plays a motion and waits.</summary>
        public sealed class Animation : Action
        {
            public string AnimationName = "";
            public bool Loop;
            public float LoopDuration;
        }

        public sealed class Turn : Action;

        public sealed class Dead : Action;

        public sealed class Visble : Action
        {
            public bool visible;
        }

        /// <summary>Plays a motion and goes on at once.</summary>
        public sealed class AnimationState : Action
        {
            public string AnimationName = "";
            public bool Loop;
        }

        public sealed class CancelAnimationState : Action;

        public sealed class CastSkill : Action
        {
            public int skillIndex;
        }
    }
}
