namespace Tideward.Battles.ActionTree;

/// <summary>All but stops the other side, for as long as a skill has the stage to itself.</summary>
public sealed class UnitPlayerSkillFeature : UnitAction
{
    private const float freezingTimeScale = 0.00001f;

    private readonly List<(Camp Camp, float Scale)> opCamps = [];

    private static BattleTimeManager Clocks => Battle.instance.time;

    public override void OnStart()
    {
        status = ActionStatus.Running;
        foreach (var camp in Battle.instance.campManager.GetOpponentCamps(actionData.Target.camp))
        {
            opCamps.Add((camp, Clocks[camp]));
            Clocks.SetTimeScale(camp, freezingTimeScale);
        }
    }

    public override ActionStatus OnUpdate() => status;

    public void OnSkillFeatureEnd() => status = ActionStatus.Success;

    /// <summary>A clock that something else has changed in the meantime keeps that change.</summary>
    public override void OnEnd()
    {
        foreach (var (camp, scale) in opCamps)
        {
            if (Clocks[camp] == freezingTimeScale)
                Clocks.SetTimeScale(camp, scale);
        }

        opCamps.Clear();
    }

    public override string ToString() => "技能特写";
}

/// <summary>Stands for the cut-in in a tree. The cast itself shows it, so this is over at once.</summary>
public sealed class UnitPlayerSkillCutIn : UnitAction
{
    public override void OnStart() => status = ActionStatus.Success;

    public override string ToString() => "CutIn特写";
}

/// <summary>Lays a movie over the battle, which <see cref="UnitShowVideo"/> then plays.</summary>
public sealed class UnitPlayVideo : UnitAction
{
    [AssetName] public string videoName = "";

    /// <summary>Mirrored when the caster faces left.</summary>
    public bool followCastDirect = true;

    public override void OnStart()
    {
        status = ActionStatus.Success;
        var video = Battle.instance.battleUI.video;
        video.Path = videoName;
        var isMirrored = followCastDirect && actionData.Caster.Direction == FaceDirectionType.Left;
        video.Node.LocalScale = new Vector3(isMirrored ? -1 : 1, 1, 1);
    }

    public override string ToString() => $"准备播放视频{videoName}";
}

/// <summary>Plays the movie that was laid out, to its end.</summary>
public sealed class UnitShowVideo : UnitAction
{
    private static MoviePlayer Video => Battle.instance.battleUI.video;

    public override void OnStart()
    {
        status = ActionStatus.Running;
        Video.Node.Active = true;
    }

    public override ActionStatus OnUpdate() => Video.Status == MovieStatus.Playing ? ActionStatus.Running : ActionStatus.Success;

    public override void OnEnd() => Video.Node.Active = false;

    public override string ToString() => "显示视频";
}
