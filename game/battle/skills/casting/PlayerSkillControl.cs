namespace Tideward.Battles.Skills;

/// <summary>
/// Calls pilots of the squad in for their main skill, whatever they were doing: from where they are, or at a spot that the player
/// points out on the ground.
/// </summary>
public sealed class PlayerSkillControl
{
    /// <summary>Between the flash at the spot and the pilot in it.</summary>
    private const int FlashFrames = 3;

    private readonly Dictionary<int, PlayerUnit> players;
    private readonly Dictionary<int, Routine> skillCoroutines = [];

    public PlayerSkillControl(IEnumerable<PlayerUnit?> players)
    {
        this.players = players.OfType<PlayerUnit>().ToDictionary(static pilot => pilot.GirlID);
        Battle.instance.battleUI.eventDispatcher.AddListener(BattleUIEvent.GIRL_SKILL, GrilSkillHandler);
    }

    public bool IsCastingSupportSkill(int id) => skillCoroutines.GetValueOrDefault(id) is { IsDone: false };

    /// <summary>Calls a pilot in, in one of the ways below, unless she is already on her way.</summary>
    public void Call(int id, Func<PlayerUnit, IEnumerator<Wait>> way)
    {
        if (!IsCastingSupportSkill(id) && players.TryGetValue(id, out var player) && player.IsAlive())
            skillCoroutines[id] = Battle.instance.Run(way(player));
    }

    public IEnumerator<Wait> CastSupportSkill(PlayerUnit player)
    {
        player.aiManager.DisableAI(this);
        try
        {
            yield return Wait.For(CastSupportWeaponSkill(player));
        }
        finally
        {
            player.aiManager.RemoveDisable(this);
        }
    }

    /// <summary>The pilot's AI keeps running meanwhile.</summary>
    public IEnumerator<Wait> CastSupportWeaponSkill(PlayerUnit player)
    {
        player.skillManager.CastSkill(0);
        yield return Wait.Until(() => !IsBusy(player));
    }

    public IEnumerator<Wait> CastSupportSkillOnMousePos(PlayerUnit player)
    {
        if (Battle.configData.switchRoleDisplayEffect is not { } flash)
        {
            Log.Error("换人特效没有设置！需要在编辑器-战场配置数据(BattleConfigData)设置");
            yield break;
        }

        player.aiManager.DisableAI(this);
        var marker = ShowMarker(player);
        try
        {
            yield return Wait.Until(() => !marker.IsDrag);
            var spot = marker.Position;
            PlayerManager.ShowEffect(flash, player, spot);
            for (var frame = 0; frame < FlashFrames; frame++)
                yield return Wait.Frame;

            Game.Despawn(marker.Node);
            if (Battle.CurrentPlayer is { } leader)
                player.faceDirectionManager.SetFaceDirection(leader.Direction, ignoreStateControl: true);
            player.moveManager.Position = spot;
            yield return Wait.For(CastSupportWeaponSkill(player));
            PlayerManager.ShowEffect(flash, player, spot);
        }
        finally
        {
            if (marker.IsRunning)
                Game.Despawn(marker.Node);
            player.aiManager.RemoveDisable(this);
        }
    }

    /// <summary>The pilot's cut-in comes before the cast.</summary>
    private static bool IsBusy(PlayerUnit player) =>
        player.skillManager.IsSkillCasting(0) || SkillManager.staticActiveSkill?.Caster == player;

    private static DragOnGroundObject ShowMarker(PlayerUnit player)
    {
        var marker = Game.instance.resourcePool.Spawn(BattleCommonResources.AimArea.asset)!.Get<DragOnGroundObject>()!;
        marker.Node.SetParent(EffectManager.Instance.Node, keepWorld: false);
        marker.Node.LocalScale = new Vector3(2 * MathF.Max(1, player.skillManager.GetSkillEffectData(0)?.AttackRangeData?.bombX ?? 1));
        marker.Position = player.GroundPosition;
        return marker;
    }

    private void GrilSkillHandler(BattleUIEvent press)
    {
        if (press.buttonType == BattleButtonType.RoleSkill1
            && players.GetValueOrDefault(press.Int)?.skillManager.IsSkillEnableToCast(0) == true)
            Call(press.Int, CastSupportSkillOnMousePos);
    }
}
