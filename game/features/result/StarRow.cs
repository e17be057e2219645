namespace Tideward.Features.Result;

/// <summary>One star condition on the result page, and whether it has been met.</summary>
public sealed class StarRow : Component
{
    private const int TimeText = 10011593, NewText = 10011273, MetText = 10011272, NotMetText = 10010817;
    private const string Kept = nameof(Palette.Done), Missed = nameof(Palette.Coral);

    private static readonly Color Fresh = Palette.Buoy, Stale = Palette.TextOnDarkSoft;

    [Part] private Label desc = null!, complateDesc = null!;
    [Part] private Node complate = null!, newComplate = null!;

    public bool IsMet => complate.Active;

    public void Show(Outcome outcome, int index)
    {
        var stage = outcome.Sortie.Stage;
        var (type, limit, description) = StarJudge.ConditionsOf(stage)[index];
        desc.Text = type switch
        {
            StarRequestType.DeathCount => WithFigure("{0} [<color={1}>{2}</color>/{3}]", outcome.Deaths),
            StarRequestType.TimeLimit => WithFigure(DataTools.GetLanguageString(TimeText), outcome.Seconds),
            _ => description,
        };

        var met = complate.Active = (StarJudge.StoredMark(stage.ID) >> index & 1) == 1;
        var isNew = newComplate.Active = met && (outcome.StarsBefore >> index & 1) == 0;
        complateDesc.TextId = isNew ? NewText : met ? MetText : NotMetText;
        complateDesc.Color = isNew ? Fresh : Stale;

        string WithFigure(string pattern, float figure)
        {
            var isWithin = int.TryParse(limit, out var most) && (int)figure <= most;
            if (most == 0)
                return isWithin ? description : $"{description} [<color={Missed}>{(int)figure}</color>]";
            return string.Format(pattern, description, isWithin ? Kept : Missed, (int)figure, limit);
        }
    }
}
