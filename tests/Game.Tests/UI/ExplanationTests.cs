/*
 * Fills popups with each skill, ship and boost card of the game's own tables and checks the words
 * they show. The constructor loads the tables and the texts; each test then makes one popup and
 * shows all records in it in turn, so what an earlier record left behind would be noticed too. A
 * brace in a shown text means a placeholder that was never filled in.
 */
using Vimra.Engine;
using Vimra.Packer;
using static Vimra.Game.PLAY_DATA;

namespace Vimra.Game.Tests;

/// <summary>The popups about skills, leaders and boost cards, for all that players can have.</summary>
public sealed class ExplanationTests : PopupTest
{
    public ExplanationTests()
    {
        // The tables have to be in place before LoadCSV reads them.
        foreach (var (name, text) in TableCheck.Content)
            Tables[name] = text;
        Data.LoadCSV();
        Text.Strings = SYSTEM_UI_STRING.Of;
        Canvas.Node.Add<UIModelThumbs>();
    }

    [Fact]
    public void A_skill_is_explained_at_its_level_and_before_it_is_learnt_at_the_first()
    {
        var popup = Make<UIPopupSkillDetail>("popup/skill-detail");
        // Assert.All passes on an empty collection, so this makes sure that there are skills to
        // check.
        Assert.NotEmpty(Data.dataShipSkill.dic);
        Assert.All(
            Data.dataShipSkill.dic.Values,
            skill =>
            {
                const int Unlearnt = 0;
                string first = ExplainAt(skill, level: 1);
                // Level 0 has to read like level 1, and level 2 has to differ from it, which shows
                // that the level does reach the text.
                Assert.Equal(first, ExplainAt(skill, Unlearnt));
                Assert.NotEqual(first, ExplainAt(skill, level: 2));
                Assert.DoesNotContain('{', first);
            }
        );

        // Uses the same popup for each call and returns the text at once, before the next call
        // overwrites it.
        string ExplainAt(SHIP_SKILL_DATA skill, int level)
        {
            popup.Show(skill, level, -1);
            return popup.txtSkillDescription.Value;
        }
    }

    [Fact]
    public void The_bonus_of_a_leader_is_listed_by_grade_with_the_ships_own_marked()
    {
        var popup = Make<UILeaderBuffInfoPopup>("popup/leader-buff-info");
        Assert.NotEmpty(Data.dataShip.dicGroupShipList);
        foreach (var (group, grades) in Data.dataShip.dicGroupShipList)
            Assert.All(
                grades,
                ship =>
                {
                    popup.Show(group, ship.Grade);
                    var rows = popup.list.Where(static it => it.IsShown).ToList();
                    // Counts different texts, so two grades that read the same would make the
                    // number too small.
                    Assert.Equal(grades.Count, rows.Select(static it => it.txt.Value).Distinct().Count());
                    Assert.DoesNotContain(rows, static it => it.txt.Value.Contains('{'));
                    // Comparing with a list of one demands exactly one marked row, whose number of
                    // stars is the grade of the ship shown.
                    Assert.Equal(
                        [ship.Grade],
                        rows.Where(static it => it.objSelect.IsShown).Select(static it => it.imgStars.Count)
                    );
                }
            );
    }

    [Fact]
    public void A_boost_card_tells_all_its_effects_and_the_ship_that_it_is_made_for()
    {
        var popup = Make<UIBoostCardSkillDetailPopup>("popup/boost-card-skill-detail");
        // Without a card made for a ship, the last check below would never see a ship's name.
        Assert.Contains(Data.dataBoostCard.m_Dic.Values, static it => it.ShipGroupId > 0);
        Assert.All(
            Data.dataBoostCard.m_Dic.Values,
            card =>
            {
                popup.Show(card);
                var told = popup.txts.Where(static it => it.IsShown).Select(static it => it.Value).ToList();
                // A slot whose skillId is 0 holds no effect, so it must not get a line of text.
                Assert.Equal(card.SkillDataList.Count(static it => it.skillId > 0), told.Count);
                Assert.DoesNotContain(told, static it => it.Length == 0 || it.Contains('{'));
                string ship = Utility.GetBoostShipNames(card).Ship;
                // Each string contains the empty one, so for a card without a ship the right side
                // is false only if the description is hidden.
                Assert.Equal(
                    ship.Length > 0,
                    popup.txtDescription.IsShown && popup.txtDescription.Value.Contains(ship)
                );
            }
        );
    }
}
