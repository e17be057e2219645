/*
 * Shared ground of the remedies in the works: a subclass names its Tab, leads there with ToTheTab
 * and shows its own steps while IsAtTab holds.
 */
using Tideward.Features.Building;
using static Tideward.Features.Tutorial.GuideUI;

namespace Tideward.Features.Strength.Remedies;

/// <summary>What is done on one of the tabs of the works.</summary>
public abstract class WorksRemedy : Remedy
{
    public sealed override ButtonOpenType Door => ButtonOpenType.Develop;
    public sealed override bool IsHere => Works is not null;

    protected static RecruitWidgetUI? Works => OLUIPage.GetUIPage<RecruitWidgetPage>()?.rwu;

    /// <summary>
    /// Compared with pageType and also used as an index into btn_typelist, so both must number the
    /// tabs alike.
    /// </summary>
    protected abstract int Tab { get; }
    protected bool IsAtTab => IsNext && Works?.pageType == Tab;

    protected GuideCommand ToTheTab(int line) => new()
    {
        line = line,
        direction = Direction.Top,
        condition = () => IsNext && Works is { } works && works.pageType != Tab,
        target = () => Works?.toggleTools.btn_typelist[Tab].Node,
    };
}
