using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The gauge of a squad's power. A mark shows the recommended power of the stage.</summary>
public sealed class SquadPower : Component
{
    public Text txtUserSuard;
    public Text txtUserAP;

    /// <summary>The bonus from ships of the stage's era.</summary>
    public Text txtMore;

    /// <summary>The recommended power in words.</summary>
    public Text txtStage;
    public Image imgecommendLOD;
    public Text txtRecommendLOD;
    public Image fill;

    /// <summary>The part of the gauge for the bonus.</summary>
    public Image more;

    /// <summary>The mark on the gauge at the recommended power.</summary>
    public Rect asked;

    /// <summary>The name and the colour of how hard a stage is for a squad; empty for a squad without ships.</summary>
    public static (string Name, string Colour) LevelOf(Squads squads, int squad, Sortie sortie)
    {
        bool hasShips = squads.PowerOf(squad, sortie.StageEra).Own > 0;
        return Utility.GetRecommendAPLevelName(hasShips ? sortie.LevelFor(squads, squad) : 0);
    }

    public void Show(Squads squads, int squad, Sortie sortie)
    {
        var (own, bonus) = squads.PowerOf(squad, sortie.StageEra);
        float wanted = sortie.recommendAP;
        float all = own + bonus;
        // The power at the end of the gauge.
        float whole = MathF.Max(wanted * RoomAboveStage, all / MostFilled);
        txtUserAP.Value = $"{own:#,0}";
        txtMore.SetActive(bonus > 0);
        txtMore.Value = $"+{bonus:#,0}";
        // The view of all squads tells the number. Here the mark on the gauge does.
        txtStage.SetActive(!PLAY_DATA.ins.IsOn(PLAY_DATA.OP_KEY.IS_TOTAL_AP));
        txtUserSuard.SetActive(!txtStage.Node.IsActive);
        txtStage.Value = Utility.Fill(Text.Strings("SM_Squad_Stage"), $"{wanted:#,0}");
        var (name, colour) = LevelOf(squads, squad, sortie);
        txtRecommendLOD.Value = name;
        imgecommendLOD.SetActive(all > 0);
        imgecommendLOD.Color = Color.Named(colour);
        fill.Fill = whole > 0 ? own / whole : 0;
        more.Fill = whole > 0 ? all / whole : 0;
        asked.Anchored = asked.Anchored with { X = whole > 0 ? wanted / whole * fill.Rect.Width : 0 };
    }

    // The gauge always ends beyond the recommended power, and a strong squad never fills it to the end.
    const float RoomAboveStage = 1.3f;
    const float MostFilled = 0.95f;
}
