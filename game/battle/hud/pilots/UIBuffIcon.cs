/*
 * Shows a single buff on a reusable icon, and the tips that open while it is held. SetBuff fills
 * the icon, and OnStep then refreshes its time and stacks for as long as it has a buff.
 * DestroySelf takes the buff away, after which OnStep shrinks the icon and finally returns it with
 * Despawn. The tips belong to the whole row, so each icon remembers whether it was the one that
 * opened them.
 */
namespace Tideward.Battles.Hud;

/// <summary>One buff, with the time it has left and its stacks.</summary>
public sealed class UIBuffIcon : Element, IPressHandler
{
    /// <summary>
    /// Taken off at each step whatever time has passed, so an icon is gone after about five.
    /// </summary>
    private const float ShrinkAFrame = 0.2f;

    [Part] private Node bg1 = null!, bg2 = null!;
    [Part] private RawImageLoader icon = null!;
    [Part] private Label timeText = null!, overlayTxt = null!;
    private BuffTips tips = null!;

    /// <summary>Null while the icon shrinks away.</summary>
    public IBuff? Buff { get; private set; }

    public bool IsPositive => bg1.Active;

    public bool IsShowingTips { get; private set; }

    public void SetBuff(IBuff buff, BuffTips rowTips)
    {
        (Buff, tips) = (buff, rowTips);
        icon.AssetName = buff.Info.Icon;
        bg1.Active = buff.Info.IsPositive;
        bg2.Active = !bg1.Active;
        // An icon that was used before comes back as small as it had shrunk.
        Node.LocalScale = Vector3.One;
        Node.LocalPosition = Vector3.Zero;
        UpdateBuff(buff);
    }

    public void DestroySelf()
    {
        // The holder may still be pressing; without this the tips would go on naming a buff that
        // has ended. The later release then finds nothing to hide.
        HideTips();
        Buff = null;
    }

    public void OnPress(PointerEvent pointer)
    {
        // A shrinking icon doesn't answer, which also keeps Show from reading a missing buff.
        IsShowingTips = Buff is not null;
        if (IsShowingTips)
            tips.Show(this);
    }

    public void OnRelease(PointerEvent pointer) => HideTips();

    protected override void OnStep()
    {
        if (Buff is not null)
            UpdateBuff(Buff);
        else if (Node.LocalScale.X > ShrinkAFrame)
            Node.LocalScale -= new Vector3(ShrinkAFrame);
        else
            Game.Despawn(Node);
    }

    private void HideTips()
    {
        // Only the icon that opened the shared tips may close them.
        if (IsShowingTips)
            tips.Hide();
        IsShowingTips = false;
    }

    private void UpdateBuff(IBuff buff)
    {
        overlayTxt.Hidden = buff.OverlayNumber < 2;
        overlayTxt.SetNumber(buff.OverlayNumber);
        // A buff without a timer gets -1, and so no text. Otherwise 2.7 seconds show as 2S, cut
        // and not rounded, and from exactly 1 downwards a decimal appears: 1.0S.
        var left = buff.LifeTimer is { } timer ? timer.duration - timer.currentTime : -1;
        if (left < 0)
            timeText.Text = "";
        else if (left > 1)
            timeText.SetNumber((int)left, "0'S'");
        else
            timeText.SetNumber(left, "0.0'S'");
    }
}

/// <summary>Shows the name of the buff whose icon is held, and what it does.</summary>
public sealed class BuffTips : Element
{
    private const int AuraText = 10011947;

    [Part] private Label text = null!, effect = null!;

    /// <summary>
    /// The icon must still have its buff. The words are made once per press, so stacks gained while
    /// holding don't change them.
    /// </summary>
    public void Show(UIBuffIcon icon)
    {
        var info = icon.Buff!.Info;
        // The halo itself gets the prefix, but not the buffs that it hands out.
        var isAura = info is { IsHalo: true, IsHaloChildBuff: false };
        text.Text = isAura ? DataTools.GetLanguageString(AuraText) + info.Name : info.Name;
        effect.Text = BuffWords.Of(info.data, info.BuffEffectInfo.Param, icon.Buff.OverlayNumber);

        // It hangs from the icon's side, and grows away from what stands there.
        Box.At = icon.Box.At + new Vector2((Box.Pivot.X - 0.5f) * icon.Box.Width, -icon.Box.Height);
        Node.Active = true;
    }

    public void Hide() => Node.Active = false;
}
