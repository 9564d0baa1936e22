using Vimra.Engine;

namespace Vimra.Game;

public partial class PLAY_DATA
{
    // Fractions by which damage changes with the armour that it hits.
    public float HeavyArmor_DamageUp_Rate;
    public float LightArmor_DamageUp_Rate;
    public float MediumArmor_DamageUp_Rate;
    public float Shield_DamageUp_Rate;

    /// <summary>Seconds between two sounds of an empty shield.</summary>
    public float m_ShieldEffectSound_CoolTime = 2;

    /// <summary>The hour at which the game's day begins.</summary>
    public int dailyResetTime;

    /// <summary>Reads all tables, then all texts, then the values that depend on them.</summary>
    public void LoadCSV()
    {
        foreach (float _ in LoadCSVInSteps()) { }
    }

    /// <summary>Reads everything in short steps. Each returns the share that is done, from 0 to 1.</summary>
    public IEnumerable<float> LoadCSVInSteps()
    {
        long since = System.Diagnostics.Stopwatch.GetTimestamp();
        for (int i = 0; i < tables.Length; i++)
        {
            LoadTable(tables[i].Field);
            if (System.Diagnostics.Stopwatch.GetElapsedTime(since) < Time.LongestWork)
                continue;
            yield return (float)(i + 1) / (tables.Length + 1);
            since = System.Diagnostics.Stopwatch.GetTimestamp();
        }
        NextInit();
        SetBattleFactors();
        dailyResetTime = (int)dataSystem.GetValue("DailyResetTime", 0);
        yield return 1;
    }

    /// <summary>Reads the tables for the first battle of a new player, one in each frame.</summary>
    public IEnumerator<Wait> LoadFirstTutorialCSV()
    {
        foreach (var (field, mark) in tables)
            if (mark.InFirstRun)
            {
                LoadTable(field);
                yield return Wait.EndOfFrame;
            }
        NextInit();
        SetBattleFactors();
        GameDataInit();
    }

    /// <summary>Reads the texts in the player's language, then the options.</summary>
    public void NextInit()
    {
        strLang.Init("");
        LoadString(GetStringKey(strLang));
        InitOption();
    }

    void SetBattleFactors()
    {
        HeavyArmor_DamageUp_Rate = Percent("HeavyArmor_DamageUp_Rate");
        LightArmor_DamageUp_Rate = Percent("LightArmor_DamageUp_Rate");
        MediumArmor_DamageUp_Rate = Percent("MediumArmor_DamageUp_Rate");
        Shield_DamageUp_Rate = Percent("Shield_DamageUp_Rate");
        m_ShieldEffectSound_CoolTime = dataSystem.GetValue("ShieldEmptyEffect_CoolTime", 2000) * 0.001f;
    }

    // A missing value gives 0, which changes nothing.
    float Percent(string key) => dataSystem.GetValue(key, 0) * 0.01f;
}
