/*
 * Fills one widget set per difficulty from the side's current league and hands the chosen index to
 * the caller. Show reads the season first, since its league type selects the mark, the name and
 * the recommended powers. Texts come from the UI string table by id through Words.
 */
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The choice of the difficulty for the next run, with the recommended power and the bonus on the score.</summary>
public sealed class UILobbyChallengeLodSelectPopup : UIPopupBase
{
    public ChallengeLeagueMark m_LeagueMark;
    public Text m_LeagueGroup;
    public Text m_LeagueChannel;
    public Text m_Title;
    public Text m_Desc;

    // Each array has one widget for each difficulty: normal, hard and extreme.
    public ButtonObject[] m_LodBtns = [];
    public Text[] m_BtnTexts = [];
    public Text[] m_RecommendTexts = [];
    public Text[] m_RecommendValTexts = [];
    public Text[] m_BonusPointTexts = [];
    public Text[] m_BonusPointValTexts = [];

    /// <param name="selectlod">Called with the chosen difficulty, from 0.</param>
    public void Show(SideType side, Action<int> selectlod)
    {
        Show();
        var data = PLAY_DATA.ins;
        var season = NetworkManager.ins.userData.ChallengeData.GetSeasonData(side);
        // May be null; the powers below then show 0.
        var league = data.dataChallenge.GetLeagueUpIndexData(side, season.LeagueType);
        m_LeagueMark.SetData(side, season.LeagueType);
        m_LeagueGroup.Value = data.dataChallenge.NameOf(side, season.LeagueType);
        m_LeagueChannel.Value = Utility.Fill(Text.Strings("SM_ChallengeChannel"), season.GroupNO);
        m_Title.Value = Words(Title);
        m_Desc.Value = Words(Description);
        // The buttons set the count, so each of the other arrays needs at least as many entries,
        // or the indexing throws.
        for (int i = 0; i < m_LodBtns.Length; i++)
        {
            // The lambda needs its own copy: the loop shares one i, so with three buttons every
            // click would otherwise pass 3.
            int level = i;
            m_LodBtns[i].fncOnClick = _ =>
            {
                Hide();
                selectlod(level);
            };
            m_BtnTexts[i].Value = LeagueMode.NameOfDifficulty(i);
            // Colours count from 1 but names from 0, so difficulty 0 takes colour 1.
            m_BtnTexts[i].Color = Utility.GetLodColor(i + 1);
            m_RecommendTexts[i].Value = Words(Power);
            // A list shorter than the buttons gives 0 here instead of an exception.
            m_RecommendValTexts[i].Value = Utility.Fill(
                Words(PowerValue),
                $"{league?.RecommendAP.ElementAtOrDefault(i) ?? 0:#,0}"
            );
            m_BonusPointTexts[i].Value = Words(Bonus);
            int bonus = data.dataSystem.GetChallengeBonus(i);
            m_BonusPointValTexts[i].Value = Utility.Fill(Words(BonusValue), bonus);
            m_BonusPointValTexts[i].Color = bonus > 0 ? Color.Accent : Color.Named("soft");
        }
    }

    // The ids of the texts.
    const int Title = 16801;
    const int Description = 16802;
    const int Power = 16809;
    const int PowerValue = 16810;
    const int Bonus = 16811;
    const int BonusValue = 16812;

    static string Words(int id) => PLAY_DATA.ins.setUI.GetUIString(id);
}
