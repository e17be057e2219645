/*
 * Works out one multiplied and one added colour for the whole figure, writes them to its clips,
 * then adds the glows that belong to single pieces. UpdateColor is the entry point and runs the
 * steps in a fixed order: light or dark mode tint, selection, model effects, piece glows, the
 * clips' own update, and last the ghost trail. The colours are built afresh on each call. What
 * lasts between calls is the outline component and the selection state, which is kept on the unit
 * itself.
 */
namespace Tideward.Battles.Weapons;

/// <summary>
/// The colour of a unit's figure: its side while a skill is aimed, its selection, its effects, a ready skill, and the trail of
/// a run. The alpha of an added colour is its strength.
/// </summary>
internal sealed class FigureTint(EquipManager owner)
{
    private const float SelectFlashSeconds = 0.5f;

    /// <summary>Radians a second.</summary>
    private const float GlowRate = 5;

    /// <summary>A tint that covers a whole figure is half as strong as one that covers a single piece.</summary>
    private const float WholeFigureShare = 0.5f;

    private static readonly Color OutOfReach = new(0.2f, 0.2f, 0.2f);
    private static readonly Color AimedFriend = new(0.85f, 1, 0.85f);
    private static readonly Color OtherFriend = new(0.4f, 0.5f, 0.45f);
    private static readonly Color AimedEnemy = new(1, 0.25f, 0);
    private static readonly Color OtherEnemy = new(0.3f, 0.3f, 0.3f);
    private static readonly Color AimedEnemyLift = new(1, 1, 1, 0.12f);
    private static readonly Color SelectFlash = new(0.5f, 0.5f, 0.5f, 0.5f);
    private static readonly Color SelectPulse = new(1, 1, 0.5f);
    private static readonly Color ChosenPiece = new(0, 0, 0.5f);
    private static readonly Color ReadyGlow = new(0.1f, 0.5f, 1, 0.25f);
    private static readonly Color RunningGhost = new(0.5f, 0.5f, 1);
    private static readonly Color AimedOutline = new(1, 0.86f, 0.35f), FriendOutline = new(0.55f, 1, 0.85f);

    /// <summary>
    /// Made at the first change of selection, then switched on and off.
    /// </summary>
    private OutLineTargetComponent? outline;

    public void UpdateColor()
    {
        // White and Clear change nothing. They stay as they are for a figure without a unit and
        // for the caster in dark mode, who thus keeps full colour among the tinted units.
        var (multiplied, added) = (Color.White, Color.Clear);
        if (owner.unit is { } unit)
        {
            if (!Battle.IsDarkMode)
                (multiplied, added) = SceneLight.On(unit.Position);
            else if (unit != Battle.darkModeCaster)
                (multiplied, added) = DarkModeTint(unit);

            added += UpdateSelection(unit);
        }

        // Effects stack: two that each multiply by 0.5 leave a quarter of the light, while their
        // added colours sum up.
        foreach (var effect in owner.modelEffects)
        {
            multiplied *= effect.color;
            added += effect.additiveColor;
        }

        // Assigns rather than adds, which wipes the glows of the previous call. The two glow
        // methods therefore have to follow this loop, and the clips' UpdateColor has to follow
        // them.
        foreach (var movie in owner.movies)
        {
            movie.darknessColor = multiplied;
            movie.additiveColor = added;
            if (owner.unit is PlayerUnit runner)
                movie.alphaGrab = runner.alphaGrab;
        }

        AddReadyGlow();
        AddPiecePulse();
        foreach (var movie in owner.movies)
            movie.UpdateColor();

        UpdateGhosts();
    }

    /// <summary>
    /// The first matching arm wins. A dead or invincible unit is out of reach whatever is aimed at,
    /// and neutral friends stay dim. With Enemies aimed at, the player's units get OtherFriend and
    /// the remaining camps get AimedEnemy; with another target type they get AimedFriend and
    /// OtherEnemy.
    /// </summary>
    private static (Color Multiplied, Color Added) DarkModeTint(BaseUnit figure) => (figure, Battle.darkModeUnitType) switch
    {
        ({ isDead: true } or { isInvincible: true }, _) => (OutOfReach, Color.Clear),
        ({ camp: Camp.NeutralFriendly }, _) or ({ camp: Camp.Player }, RangeData.SelectUnitType.Enemies) => (OtherFriend, Color.Clear),
        ({ camp: Camp.Player }, _) => (AimedFriend, Color.Clear),
        (_, RangeData.SelectUnitType.Enemies) => (AimedEnemy, AimedEnemyLift),
        _ => (OtherEnemy, Color.Clear),
    };

    private static bool IsGroupTarget(BaseUnit figure) =>
        Battle.HasInstance && !Battle.IsDarkMode && Battle.instance.unitManager.playerManager?.groupTarget == figure;

    /// <summary>Returns the pulse of a unit that a skill is aimed at. It beats in real time: the battle stands still.</summary>
    private Color UpdateSelection(BaseUnit figure)
    {
        // A group target counts as selected only outside dark mode, and a dead unit does not count
        // at all.
        var selected = (figure.selected || IsGroupTarget(figure)) && !figure.isDead;
        var pulses = selected && Battle.IsDarkMode;
        // Runs only when the selection changes, so the flash is started once and not on each step.
        if (selected != figure.preSelected)
        {
            figure.preSelected = selected;
            // Restarts the pulse from the middle of its swing.
            figure.lastSelectedTime = 0;
            figure.hpBar?.Selected = selected;
            outline ??= owner.Node.Add(new OutLineTargetComponent { Enabled = false });
            outline.Color = figure.camp == Camp.Player ? FriendOutline : AimedOutline;
            outline.Enabled = selected;
            if (pulses)
            {
                owner.AddAdditiveColorAnimation(
                    SpineMovieClip.ColorAnimationType.FadeOut, SelectFlash, SelectFlashSeconds,
                    unscaleMode: SpineMovieClip.InRealTime);
            }
        }

        // One below the figure's lowest drawer, so the outline lies behind it; set again on each
        // call because the figure's order can change.
        if (selected)
            outline!.Order = owner.GetLowestSortingOrder() - 1;
        if (!pulses)
            return Color.Clear;

        figure.lastSelectedTime += Clock.RealDelta;
        // SinPi(2t) is one full wave a second: the alpha starts at 0.3, reaches 0.45 after a
        // quarter second and 0.15 after three quarters.
        return SelectPulse.WithAlpha(0.3f + 0.15f * float.SinPi(2 * figure.lastSelectedTime));
    }

    /// <summary>Pilots only: a monster's skills cost nothing, so it would glow for good.</summary>
    private void AddReadyGlow()
    {
        if (owner.unit is not PlayerUnit { isDead: false, skillManager.AcitveSkillCDRatio: >= 1 })
            return;

        var share = owner.formType == ArmorFormType.AllInOne ? WholeFigureShare : 1;
        // The last factor swings between 0 and 1, so the alpha runs up to 0.25, or 0.125 for a
        // figure in one piece. The time is taken within one full wave, about 1.26 seconds, so the
        // sine does not jump.
        var glow = ReadyGlow.WithAlpha(ReadyGlow.A * share * (0.5f + 0.5f * MathF.Sin(GlowRate * Clock.TimeWithin(MathF.Tau / GlowRate))));
        // Only the pilot's clips glow when she is a piece of her own, otherwise the whole figure.
        foreach (var movie in owner.pilot?.movies ?? owner.movies)
            movie.additiveColor += glow;
    }

    private void AddPiecePulse()
    {
        if (!owner.selectEquip.IsAlive())
            return;

        // Swings between 0 and 0.6.
        var pulse = 0.3f + 0.3f * MathF.Sin(GlowRate * Clock.TimeWithin(MathF.Tau / GlowRate));
        foreach (var movie in owner.selectEquip.movies)
            movie.additiveColor += ChosenPiece * pulse;
    }

    private void UpdateGhosts()
    {
        // A figure without a move machine counts as standing still, but an effect can still give
        // it a trail.
        var ghost = owner.MoveFSM?.GetBool(EquipParameterName.Moving) == true ? RunningGhost : Color.Clear;
        foreach (var effect in owner.modelEffects)
            ghost += effect.ghostColor;

        // The back piece alone leaves the trail when there is one; otherwise all clips do, at half
        // strength.
        foreach (var movie in owner.bag?.movies ?? owner.movies)
        {
            // The colour stays when the trail stops, for the silhouettes that are still fading.
            movie.EnabledGhost = ghost.A > 0;
            if (movie.EnabledGhost)
                movie.ghostColor = ghost.WithAlpha(ghost.A * (owner.bag is null ? WholeFigureShare : 1));
        }
    }
}
