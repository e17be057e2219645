namespace Tideward.Features.Garage;

/// <summary>The hangar, in which the player forms her teams and equips their mecha.</summary>
public sealed class GaragePage : OLUIPage<GarageUI>
{
    /// <summary>Whether the next show starts from the beginning. If not, it goes on where the player left.</summary>
    private bool isInit = true;

    /// <summary>What the page was last opened with. A page that leads back here hands it on.</summary>
    private object? tempData;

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

    /// <summary>From a map the only way is back, and some windows need the room of the bar.</summary>
    public bool HasMenuBar => ui is null or { ShowsMenuBar: true };

    protected override bool IsErrand => data is InitData { state: Purpose.QuickFormation };

    /// <summary>A page that the hangar opens, and that returns to it, passes false to keep it as it is.</summary>
    public static void SetInit(bool init) => GetUIPage<GaragePage>()?.isInit = init;

    public object? GetData() => tempData;

    public override void Refresh()
    {
        // A caller that passes data wants the hangar for that, whatever was left open in it.
        if (isInit || data is InitData)
        {
            tempData = data;
            ui.Open(data as InitData ?? new InitData());
        }
        else
        {
            ui.ComeBack();
        }

        isInit = true;
    }

    public override void Disable()
    {
        base.Disable();
        if (isInit)
            ui.Leave();
    }

    public override void StepBack() => ui.StepBack();

    public override void StepOn() => ui.StepOn();

    /// <summary>What the hangar is opened for. Without it the player's own teams are shown.</summary>
    public sealed class InitData
    {
        public Purpose state;

        /// <summary>How many teams are formed for this occasion only.</summary>
        public int teamCount;

        /// <summary>Their pilots, by the number of the team.</summary>
        public Dictionary<int, List<int>> girlIndices = [];

        /// <summary>For the stage map; the hangar does not read it.</summary>
        public Dictionary<int, float> pilotState = [];
    }
}
