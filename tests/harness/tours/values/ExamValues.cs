namespace Tideward.Harness.Tours;

internal sealed class ExamValues : TourValues
{
    protected override Dictionary<string, Func<double?>> Values => new()
    {
        // The player can call for help with the exam that she has just lost.
        ["exam.asked"] = () => ScreenQuery.Find("btn_help").Any() ? 1 : 0,

        // The number of the player's last call for help.
        ["exam.room"] = () => DataCenter.Data.protoATRecordForView.IInitiateOthersLst.FirstOrDefault()?.Id,
    };
}
