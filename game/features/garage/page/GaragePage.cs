namespace Tideward.Features.Garage;

/// <summary>The hangar, in which the player forms her teams and equips their mecha.</summary>
public sealed class GaragePage : OLUIPage<GarageUI>, IMenuBarPage
{
    static GaragePage() => World.Resetting += () => (NextTeam, NextPlace) = (0, 0);

    public GaragePage()
        : base(UIType.Normal, UIMode.HideOther, UICollider.Normal) => uiPath = "Prefabs/UI/GarageUI/GarageUI";

    /// <summary>For what purpose the hangar is opened to set up teams.</summary>
    public enum Purpose : byte
    {
        OwnTeams,
        StageMap,
        StoryMap,
        SupportTeam,
        Readiness,
        QuickFormation,
    }

    /// <summary>The team that the hangar shows when it is opened next; 0 for the first.</summary>
    public static int NextTeam { get; set; }

    /// <summary>Whose bay, counted from 0, stands in front then.</summary>
    public static int NextPlace { get; set; }

    /// <summary>What the player is building on to, while she looks elsewhere for its material.</summary>
    public static ProtoWidget? GrownMeanwhile => Way.Any(visit => visit.Page == typeof(GaragePage))
        ? GetUIPage<GaragePage>(includeInactive: true)?.ui?.FindWindow<GarageHeresyWin>()?.Grown
        : null;

    /// <summary>From a map the only way is back, and some windows need the room of the bar.</summary>
    public bool HasMenuBar => ui is null or { ShowsMenuBar: true };

    public override void StepBack() => ui.StepBack();

    public override void StepOn() => ui.StepOn();

    /// <summary>What the hangar is opened for. Without it the player's own teams are shown.</summary>
    public sealed class InitData : IPurpose
    {
        public static readonly InitData OwnTeams = new();

        public Purpose state;

        public bool IsErrand => state is not (Purpose.OwnTeams or Purpose.StageMap);

        /// <summary>The teams are changed for the readiness page, which the player goes back to.</summary>
        public bool isForReadiness;

        /// <summary>How many teams are formed for this occasion only.</summary>
        public int teamCount;

        /// <summary>Their pilots, by the number of the team.</summary>
        public Dictionary<int, List<int>> girlIndices = [];

        /// <summary>For the stage map; the hangar does not read it.</summary>
        public Dictionary<int, float> pilotState = [];
    }
}
