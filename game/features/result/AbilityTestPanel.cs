namespace Tideward.Features.Result;

/// <summary>The result of an ability test: whether its bosses fell, and how much of their life the team took.</summary>
public sealed class AbilityTestPanel : Component
{
    private const int WonText = 10013704, LostText = 10013802;
    private const float CountDelay = 1.2f, CountSeconds = 1;

    private static readonly Color Won = Color.FromHex(0xFFC000), Lost = Color.FromHex(0x00FFFF);
    private static readonly Color LostEmblem = Color.FromHex(0x00CCFF);

    [Part] private Label ATResultText = null!, ATDamageValueText = null!, ATDamageValueRateText = null!;
    [Part] private Image ATImage = null!;

    public void Show(Outcome outcome)
    {
        var isWin = outcome.IsWon;
        Node.Active = true;
        ATResultText.TextId = isWin ? WonText : LostText;
        ATResultText.Color = isWin ? Won : Lost;
        ATImage.Color = isWin ? Won : LostEmblem;

        var life = DataTools.GetAptitudeTestDescDataAllBossHP(
            DatasManager.TryGet1<AptitudeTestDescData>(outcome.Sortie.Stage.ID));
        var damage = outcome.Statistic?.TotalDamageDicToBossByMonsterID.Values.Sum() ?? 0;
        Write(0);
        Tween.Count(0, damage, CountSeconds, Write).After(CountDelay).On(this);

        void Write(int dealt)
        {
            ATDamageValueText.SetNumber(dealt, "N0");
            ATDamageValueRateText.SetNumber(life > 0 ? 100f * dealt / life : 0, "0.0'%'");
        }
    }
}
