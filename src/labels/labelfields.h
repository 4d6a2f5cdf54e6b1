/*
 * Ties the members of each label and media record to the keys they have in JSON. Every
 * specialisation has one static list() that hands the caller's visitor a key and a member pointer
 * at a time; it touches no values, so what is done with a pair is up to the visitor. Nested
 * records appear as a single member, and their own specialisation lists what is inside. The
 * compiler can't check a key against its member: a renamed member leaves files as they are, while
 * a changed key changes their form.
 */
#pragma once

#include "jsonfields.h"
#include "labelset.h"
#include "minidiscmediacatalog.h"

// What the fields of labels and media are called in their files.
namespace Orvane {

template <>
struct FieldsOf<LabelDimensions>
{
    // The visitor comes as a non-const reference, so it can gather results from one call to the
    // next.
    static void list(auto &field)
    {
        field("widthMM", &LabelDimensions::widthMM);
        field("heightMM", &LabelDimensions::heightMM);
        // A std::optional, unlike the two sides, so the visitor can tell from the member's type
        // that there may be no value.
        field("cornerRadiusMM", &LabelDimensions::cornerRadiusMM);
    }
};

template <>
struct FieldsOf<MiniDiscLabelProfile>
{
    static void list(auto &field)
    {
        // A plain field, not field.id(): layouts and templates refer to it as profileID and
        // matchingLayout() compares it exactly, so it has to come back letter for letter.
        field("id", &MiniDiscLabelProfile::id);
        field("name", &MiniDiscLabelProfile::name);
        // component() and isSpine() are worked out from the area, so it also steers which layout
        // suits the profile and whether boxes get turned.
        field("area", &MiniDiscLabelProfile::area);
        field("dimensions", &MiniDiscLabelProfile::dimensions);
        field("notes", &MiniDiscLabelProfile::notes);
        // When absent, usedOrientation() goes by the sides: 53.5 mm wide and 68 mm high gives
        // Vertical, equal sides give Horizontal.
        field("orientation", &MiniDiscLabelProfile::orientation);
    }
};

template <>
struct FieldsOf<LabelDesignElement>
{
    static void list(auto &field)
    {
        // Goes through the visitor's id(), as do the ids of LabelTemplate, MiniDiscLabelSetProject
        // and UserMiniDiscTemplate. Profiles and manufacturers use the plain call, so a visitor
        // can treat the two sorts differently.
        field.id("id", &LabelDesignElement::id);
        field("kind", &LabelDesignElement::kind);
        field("xMM", &LabelDesignElement::xMM);
        field("yMM", &LabelDesignElement::yMM);
        field("widthMM", &LabelDesignElement::widthMM);
        field("heightMM", &LabelDesignElement::heightMM);
        // Kept apart from the box: constrain() changes the position and size without looking at
        // the angle.
        field("rotationDegrees", &LabelDesignElement::rotationDegrees);
        field("text", &LabelDesignElement::text);
        field("symbolName", &LabelDesignElement::symbolName);
        field("fontName", &LabelDesignElement::fontName);
        field("fontSize", &LabelDesignElement::fontSize);
        field("textOrientation", &LabelDesignElement::textOrientation);
        field("showsTextBorder", &LabelDesignElement::showsTextBorder);
        field("isBold", &LabelDesignElement::isBold);
        field("isItalic", &LabelDesignElement::isItalic);
        field("alignment", &LabelDesignElement::alignment);
        field("foregroundHex", &LabelDesignElement::foregroundHex);
        field("backgroundHex", &LabelDesignElement::backgroundHex);
        field("borderHex", &LabelDesignElement::borderHex);
        field("lineWidth", &LabelDesignElement::lineWidth);
        field("shapeStyle", &LabelDesignElement::shapeStyle);
        field("imageData", &LabelDesignElement::imageData);
        field("imageName", &LabelDesignElement::imageName);
        field("dataBinding", &LabelDesignElement::dataBinding);
    }
};

template <>
struct FieldsOf<LabelTemplate>
{
    static void list(auto &field)
    {
        field.id("id", &LabelTemplate::id);
        field("name", &LabelTemplate::name);
        field("profileID", &LabelTemplate::profileID);
        field("createdAt", &LabelTemplate::createdAt);
        field("elements", &LabelTemplate::elements);
        // The optional has three states that must survive: orientedElements() takes an absent
        // value like false and turns a spine's boxes, so losing a stored true would turn boxes
        // that already lie.
        field("usesOrientedCoordinates", &LabelTemplate::usesOrientedCoordinates);
    }
};

template <>
struct FieldsOf<MiniDiscLabelSetMetadata>
{
    static void list(auto &field)
    {
        field("title", &MiniDiscLabelSetMetadata::title);
        field("artist", &MiniDiscLabelSetMetadata::artist);
        field("year", &MiniDiscLabelSetMetadata::year);
        field("notes", &MiniDiscLabelSetMetadata::notes);
        field("trackCount", &MiniDiscLabelSetMetadata::trackCount);
        field("discNumber", &MiniDiscLabelSetMetadata::discNumber);
        field("mode", &MiniDiscLabelSetMetadata::mode);
        field("coverData", &MiniDiscLabelSetMetadata::coverData);
        field("trackTitles", &MiniDiscLabelSetMetadata::trackTitles);
        field("trackDurationsSeconds", &MiniDiscLabelSetMetadata::trackDurationsSeconds);
        field("groups", &MiniDiscLabelSetMetadata::groups);
        // In the summary of a saved set this takes the place that the profile's id has for a
        // template; an absent one becomes empty text there.
        field("sourceReference", &MiniDiscLabelSetMetadata::sourceReference);
    }
};

template <>
struct FieldsOf<MiniDiscLabelSetLayout>
{
    static void list(auto &field)
    {
        // Needed beside the profile's id: matchingLayout() falls back on the component when no
        // layout has the id.
        field("component", &MiniDiscLabelSetLayout::component);
        field("profileID", &MiniDiscLabelSetLayout::profileID);
        field("profileSnapshot", &MiniDiscLabelSetLayout::profileSnapshot);
        field("elements", &MiniDiscLabelSetLayout::elements);
        field("usesOrientedCoordinates", &MiniDiscLabelSetLayout::usesOrientedCoordinates);
    }
};

template <>
struct FieldsOf<MiniDiscLabelSetProject>
{
    static void list(auto &field)
    {
        field.id("id", &MiniDiscLabelSetProject::id);
        field("name", &MiniDiscLabelSetProject::name);
        field("mediaProfileID", &MiniDiscLabelSetProject::mediaProfileID);
        field("metadata", &MiniDiscLabelSetProject::metadata);
        // Layouts hold elements in turn, so this key starts paths such as
        // layouts[1].elements[3].kind, the kind of the fourth element in the second layout.
        field("layouts", &MiniDiscLabelSetProject::layouts);
        field("printCropMarks", &MiniDiscLabelSetProject::printCropMarks);
        field("createdAt", &MiniDiscLabelSetProject::createdAt);
    }
};

template <>
struct FieldsOf<MiniDiscManufacturer>
{
    static void list(auto &field)
    {
        // LabelStudioManufacturerSelection joins such ids with a vertical bar in one setting, so
        // an id that contains the bar would come back as two.
        field("id", &MiniDiscManufacturer::id);
        field("name", &MiniDiscManufacturer::name);
    }
};

template <>
struct FieldsOf<MiniDiscMediaProfile>
{
    static void list(auto &field)
    {
        field("id", &MiniDiscMediaProfile::id);
        field("manufacturerID", &MiniDiscMediaProfile::manufacturerID);
        field("series", &MiniDiscMediaProfile::series);
        field("model", &MiniDiscMediaProfile::model);
        field("discType", &MiniDiscMediaProfile::discType);
        field("labelProfileIDs", &MiniDiscMediaProfile::labelProfileIDs);
        field("color", &MiniDiscMediaProfile::color);
        field("generation", &MiniDiscMediaProfile::generation);
        field("notes", &MiniDiscMediaProfile::notes);
    }
};

template <>
struct FieldsOf<MiniDiscMediaCatalog>
{
    static void list(auto &field)
    {
        field("schemaVersion", &MiniDiscMediaCatalog::schemaVersion);
        // LabelStudioManufacturerSelection walks this list as it stands, so its order is the order
        // of the makers offered there.
        field("manufacturers", &MiniDiscMediaCatalog::manufacturers);
        field("labelProfiles", &MiniDiscMediaCatalog::labelProfiles);
        field("mediaProfiles", &MiniDiscMediaCatalog::mediaProfiles);
    }
};

template <>
struct FieldsOf<UserMiniDiscTemplate>
{
    static void list(auto &field)
    {
        field.id("id", &UserMiniDiscTemplate::id);
        field("manufacturer", &UserMiniDiscTemplate::manufacturer);
        field("name", &UserMiniDiscTemplate::name);
        field("labelProfiles", &UserMiniDiscTemplate::labelProfiles);
    }
};

template <>
struct FieldsOf<StandardMiniDiscTemplateOverride>
{
    static void list(auto &field)
    {
        // The record has no id of its own, so this alone says which medium it belongs to.
        field("mediaProfileID", &StandardMiniDiscTemplateOverride::mediaProfileID);
        field("labelProfiles", &StandardMiniDiscTemplateOverride::labelProfiles);
    }
};

} // namespace Orvane
