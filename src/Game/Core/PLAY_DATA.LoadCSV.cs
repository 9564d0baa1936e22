using Vimra.Engine;

namespace Vimra.Game;

public partial class PLAY_DATA
{
    /// <summary>The fraction by which hits on heavy armour are stronger if they are made for it.</summary>
    public float HeavyArmor_DamageUp_Rate;

    /// <summary>The fraction by which hits on light armour are stronger if they are made for it.</summary>
    public float LightArmor_DamageUp_Rate;

    /// <summary>The fraction by which hits on medium armour are stronger if they are made for it.</summary>
    public float MediumArmor_DamageUp_Rate;

    /// <summary>The fraction by which hits on shields are stronger if they are made for them.</summary>
    public float Shield_DamageUp_Rate;

    /// <summary>The seconds between two sounds of an empty shield.</summary>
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
        dailyResetTime = dataSystem.GetInt("DailyResetTime", 0);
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
        HeavyArmor_DamageUp_Rate = dataSystem.GetShare("HeavyArmor_DamageUp_Rate", 0);
        LightArmor_DamageUp_Rate = dataSystem.GetShare("LightArmor_DamageUp_Rate", 0);
        MediumArmor_DamageUp_Rate = dataSystem.GetShare("MediumArmor_DamageUp_Rate", 0);
        Shield_DamageUp_Rate = dataSystem.GetShare("Shield_DamageUp_Rate", 0);
        m_ShieldEffectSound_CoolTime = dataSystem.GetSeconds("ShieldEmptyEffect_CoolTime", 2000);
    }
}
