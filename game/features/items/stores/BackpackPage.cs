namespace Tideward.Features.Items;

/// <summary>
/// Everything that the player keeps: pieces that no mecha wears, and items. Shown with the number of a tab, with a
/// <see cref="Sharing"/>, or as it was left.
/// </summary>
public sealed class BackpackPage : OLUIPage<BackPackPageUI>
{
    public BackpackPage()
        : base(UIType.Normal, UIMode.HideOther, UICollider.Normal) => uiPath = "Prefabs/UI/BackPackUI/BackPackPageUI";

    public override void StepBack() => ui.btn_back.Press();

    public override void StepOn() => ui.StepOn();

    /// <summary>Something is looked for to show to others.</summary>
    /// <param name="Items">It begins with items, not with pieces.</param>
    /// <param name="Share">Takes the piece or the stack.</param>
    public sealed record Sharing(bool Items, Action<object> Share) : IPurpose
    {
        public bool IsErrand => true;
    }
}
