namespace Vimra.Game;

public static partial class Utility
{
    /// <summary>The name of a side and an era together; that of the side alone if the option for eras is off.</summary>
    /// <param name="is_check_setting">Whether the option for eras counts; otherwise the era is always named.</param>
    public static string GetSideText(SideType side, int era, bool is_check_setting) =>
        GetString(SideTextId(side, era, is_check_setting), PLAY_DATA.ins.strUI);

    // Rows of the interface's texts: the sides alone, and with the names of their eras.
    const int LightAlone = 29;
    const int DarkAlone = 30;
    const int LightClassic = 43;
    const int LightSequel = 44;
    const int DarkClassic = 45;
    const int DarkSequel = 46;

    static int SideTextId(SideType side, int era, bool is_check_setting) =>
        is_check_setting && !PLAY_DATA.ins.IsOn(PLAY_DATA.OP_KEY.IS_ERA_SETTING)
            ? side switch
            {
                SideType.LightSide => LightAlone,
                SideType.DarkSide => DarkAlone,
                _ => LightClassic,
            }
            : (side, era) switch
            {
                (SideType.LightSide, Eras.Sequel) => LightSequel,
                (SideType.DarkSide, Eras.Sequel) => DarkSequel,
                (SideType.DarkSide, _) => DarkClassic,
                _ => LightClassic,
            };
}
